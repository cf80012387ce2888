#include "game/Setting/Features/ConsumableBoostSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ConsumableBoostSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("t", BoostType);
  f("m", Multiplier);
  f("d", Duration);
  f("gc", GemCost);
  f("i", Icon);
  f("ica", CanadaIcon);
  f("eui", EuropeIcon);
  f("moi", MoonIcon);
  f("gbi", GBIcon);
  f("ausi", AUSIcon);
  f("mai", MarsIcon);
  f("fs", ForSale);
  f("r", Rarity);
  f("ll", LocationLimited);
  f("se", ShowNotExpanded);
}

}  // namespace Tovra
