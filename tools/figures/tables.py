"""tables.py   Writes the data tables that tell the game about its figures: Pawn, Character and ProductionAnimation.
   They follow from the people, the clips, the parts' slots and from what the shops sell; run it when any of these changed."""
from figure import *
DATA=os.path.join(HERE,'Assets/Bundles/Data'); MODES=(('Front','front'),('Back','back'))
# What is sold, by the beginning of its id -> the place on the body where it goes
PLACES={'DressAccessory':'Accessory','DressDown':'Bottom','DressTop':'Top','Dress':'Dress','Skirt':'Bottom','Jeans':'Pants','Blouse':'Top','Shirt':'Top','Jacket':'Top','Basque':'Top',
 'Scarf':'Accessory','Tie':'Accessory','Bow':'Accessory','Lace':'Accessory','Organza':'Accessory','Diamonds':'Accessory','Flowers':'Hat','Beret':'Hat','Glasses':'Glasses',
 'Bracelet':'Bracelet','Bracer':'Bracelet','Moon':'Bracelet','Sun':'Bracelet','Bag':'Bag','Shoes':'Shoes'}
SLOTS={'Dress':['wear-bottom','wear-top'],'Bottom':['wear-bottom'],'Top':['wear-top','wear-sleeve-l','wear-sleeve-r','wear-cuff-l','wear-cuff-r'],'Accessory':['wear-over'],'Hat':['hat'],'Glasses':['glasses'],
 'Pants':['wear-hips','wear-leg-up-l','wear-leg-up-r','wear-leg-low-l','wear-leg-low-r'],'Bracelet':['watch'],'Bag':['hold-r'],'Shoes':['shoe-l','shoe-r'],
 'Skin':['head','ears','torso','pelvis','arm-up-l','arm-up-r','arm-low-l','arm-low-r','hand-l','hand-r','leg-up-l','leg-up-r','leg-low-l','leg-low-r','foot-l','foot-r'],'Hair':['hair-back','hair-side','hair-front']}
R=PEOPLE['ramps']; WHO=PEOPLE['people']; mid=lambda kind,name:R[kind][name][1]
part=lambda n:n.partition(':')[0]; hair=lambda w:next((q for q in w['parts'] if q.startswith('hair')),None)
def place(view): return PLACES[max((p for p in PLACES if view.startswith(p)),key=len)]
views={}; groups={}
for f in sorted(glob.glob(DATA+'/DataAssets/Segments/*.asset')):
    for o in json.load(open(f,encoding='utf-8'))['OrdersList']:
        d=o['OrderData']; g=groups.setdefault(d['Group'],{})
        for v in d['Attachments']: views[v]=place(v); g[v]=place(v)
def default(kind): return [{'Id':w['outfits'][o][kind],'Skin':n,'Colors':[]} for n,w in WHO.items() for o in range(len(w['outfits']))]
pawn={'Defaults':{'Skin':[{'Id':n,'Skin':'','Colors':[mid('skin',w['skin'])]} for n,w in WHO.items()],
  'Hair':[{'Id':hair(w),'Skin':n,'Colors':[mid('hair',w['hair'])]} for n,w in WHO.items() if hair(w)],'Pants':default(0),'Top':default(1),'Shoes':default(2)},
 'Products':dict(sorted(views.items())),
 'Declarations':{k:{'IsSharedForCity':k in('Skin','Hair','Pants','Top','Shoes'),'Modes':{m:{'Slots':s} for m,_ in MODES}} for k,s in SLOTS.items()},
 'Animations':[{'Type':n.partition('_')[0],'Name':n,'Loop':c.loop,'TimeScale':1.0,'Packet':False} for n,c in clips().items() if '@' not in n]}
both=lambda s:[{'Mode':m,'Slot':q} for m in('Front','Side') for q in s]
pieces=sorted({hair(w) for w in WHO.values() if hair(w)})
character={'Appearance':{
  'Declarations':{'Hair':{'DefaultEquipable':True,'SimpleAnimations':False,'Defaults':pieces[:1],'Items':{p:{'Mode':'Front','Slot':'hair-front','Skin':p,'Attachment':p} for p in pieces}}},
  'Races':{s:{'SkinColor':mid('skin',s),'HairColors':sorted({mid('hair',w['hair']) for w in WHO.values() if w['skin']==s}),'Equipments':{hair(w):{'Declaration':'Hair','Resources':{m:'Art/People/'+hair(w)+('-back' if v=='back' else '') for m,v in MODES}} for w in WHO.values() if w['skin']==s and hair(w)}} for s in R['skin'] if any(w['skin']==s for w in WHO.values())},
  'Skin':{'Items':both(SLOTS['Skin'])},'Hairs':{'Items':both(SLOTS['Hair'])}},
 # Who sits still to be made up makes no large gestures.
 'Declarations':{g:{'DefaultEquipable':False,'SimpleAnimations':g=='Makeup','Defaults':[],'Items':{v:{'Mode':'Front','Slot':SLOTS[p][0],'Skin':v,'Attachment':v} for v,p in sorted(vs.items())}} for g,vs in sorted(groups.items())},
 'Equipments':{v:{'Declaration':next(g for g,vs in sorted(groups.items()) if v in vs),'Resources':{m:m+'/'+v for m,_ in MODES}} for v in sorted(views)}}
# The cloth that lies on the machine while it works takes the colour of the garment.
CLOTH={'Dress':'rose','Bottom':'honey','Top':'sky','Pants':'denim'}
production={'Items':{v:{'Production':'Steamer_1','Skins':[{'Id':v,'Slots':[{'Id':'cloth','Color':mid('cloth',CLOTH[p]),'AlphaDuration':0.4}]}]} for v,p in sorted(views.items()) if p in CLOTH}}
def write(name,j):              # one entry per line
    c=lambda v:json.dumps(v,ensure_ascii=False)
    def out(v,depth,ind):
        if not depth or not isinstance(v,(dict,list)) or not any(isinstance(q,(dict,list)) for q in (v.values() if isinstance(v,dict) else v)): return c(v)
        i=ind+'  '; a,b=('{','}') if isinstance(v,dict) else ('[',']')
        return a+'\n'+',\n'.join(i+(c(k)+': '+out(q,depth-1,i) if a=='{' else out(q,depth-1,i)) for k,q in (v.items() if a=='{' else enumerate(v)))+'\n'+ind+b
    open(os.path.join(DATA,name+'.json'),'w',encoding='utf-8').write(out(j,3,'')+'\n')
write('Pawn',pawn); write('Character',character); write('ProductionAnimation',production)
