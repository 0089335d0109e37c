import { initI18n } from '@i18n/i18n';
import { resolveMarketArea } from '@/domain/geography/markets/marketAreas';
(async()=>{ for (const l of ['en','es','fr','pt']) { await initI18n(l);
 for (const n of ['Roma','Mexico','México','Panama','Panamá','Roma Norte','Brazil','jazz','Tokio']) console.log(l,n,resolveMarketArea('in '+n,{searchQuery:true})?.cityKey, resolveMarketArea(n,{searchQuery:true})?.cityKey);
}})();
