/*
 * Binds the short keys of a web shop record; both lists take the FlexibleArray option.
 */
#include "game/Setting/Store/WebShopItemSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void WebShopItemSetting::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("rt", RewardTypes, Engine::FieldOption::FlexibleArray);
  f("ri", RewardIds, Engine::FieldOption::FlexibleArray);
}

}  // namespace Tovra
