#pragma once

#include <string_view>

#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// Strain cards, their levels and what they yield.
struct StrainLookups {
  static const Engine::Ptr<StrainSetting>& FindStrain(std::string_view key);
  // With the event's id and in its looks. An empty id means the live event.
  static const Engine::Ptr<StrainSetting>& FindCardEventStrain(std::string_view strainKey,
                                                               std::string_view eventId = {});
  static const Engine::Ptr<EventStrainVisualSetting>& FindCardEventStrainVisual(std::string_view strainKey,
                                                                                std::string_view visualKey);

  static RecordSpan<StrainSetting> FindStrainsByLocation(std::string_view locationId);
  static RecordSpan<StrainSetting> FindStrainsByRarity(RarityLevels rarity);
  // All strains of the main game.
  static RecordSpan<StrainSetting> GetRowStrainSettingsCache();

  static const Engine::Ptr<StrainPropertySetting>& FindStrainPropertyLevel(int level,
                                                                           std::string_view strainKey);
  static const Engine::Ptr<StrainLevelSettings>& FindStrainLevel(int level, std::string_view strainKey,
                                                                 std::string_view locationIdContext = {});
  static const Engine::Ptr<StrainLevelSettings>& FindStrainLevel(int level, RarityLevels rarityType,
                                                                 std::string_view locationIdContext = {});
};

}  // namespace Tovra
