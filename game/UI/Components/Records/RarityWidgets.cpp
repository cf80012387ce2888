#include "game/UI/Components/Records/RarityWidgets.h"

#include "engine/Records/EnumNames.h"
#include "game/Setting/Language.h"
#include "game/Setting/StrainSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {

std::string RarityText(RarityLevels rarity) {
  return Language::Lookup(Engine::EnumName(rarity), Engine::EnumName(rarity));
}

std::string PlantTypeText(PlantTypes type) {
  return Language::Lookup(Engine::EnumName(type), Engine::EnumName(type));
}

std::string RarityText(const StrainSetting& strain) {
  return Strings::Format(Language::Lookup("strain-kind", "{0} {1}"),
                         {RarityText(strain.Rarity), PlantTypeText(strain.PlantType)});
}

}  // namespace Tovra
