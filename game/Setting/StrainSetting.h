#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/PlantTypes.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A strain card.
struct StrainSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool RequiredUnlocked() const { return _requiresUnlocked == 1; }
  bool IsRemote() const { return !RemotePrefabContainer.empty(); }
  bool IsEventStrain() const;
  // From 0 for a common strain to 3 for a legendary one.
  int GetRaritySortWeight() const;
  std::string StrainCardItemKey() const { return "sc" + Key; }
  Engine::Ptr<LocationGameSettings> LocationSetting() const;
  // Creates the record of a location of the main game, but never one that an event has yet to bring.
  Engine::Ptr<GrowLocationState> locationState() const;

  const Engine::Sprite* PlantTypeSprite() const;
  const Engine::Sprite* BudSprite() const;
  const Engine::Sprite* PotSprite() const;
  const Engine::Sprite* PlantImageSprite() const;

  std::string Key;
  std::string LocationId;
  PlantTypes PlantType = PlantTypes::Indica;
  RarityLevels Rarity = RarityLevels::Common;
  int Order = 0;
  TranslatedText Name;
  std::string Abbreviation;
  // The sprite that crowns the one plant template.
  std::string PrefabName;
  std::string BudImageName;
  std::string PotImageName;
  std::string PlantImageName;
  int StartLevel = 0;
  std::string RemotePrefabContainer;
  float Duration = 0;
  float BonusProfitMultiplier = 0;
  int _requiresUnlocked = 0;
  int RequiredUnlockedAtTable = 0;
  // Set by screens, never read from the configuration.
  int RenoSeedCount = 0;
};

}  // namespace Tovra
