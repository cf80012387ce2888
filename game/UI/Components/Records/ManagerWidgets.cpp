#include "game/UI/Components/Records/ManagerWidgets.h"

#include "game/Setting/Language.h"

namespace Tovra {

std::string ManagerRarityText(RarityLevels rarity) {
  using Language::Text;
  constexpr Text Texts[] = {Text{"manager-common", "Common"}, Text{"manager-rare", "Rare"},
                            Text{"manager-epic", "Epic"}, Text{"manager-legendary", "Legendary"}};
  return Language::Lookup(Texts[static_cast<int>(rarity)]);
}

}  // namespace Tovra
