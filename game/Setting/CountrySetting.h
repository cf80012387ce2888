#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A country: its locations, their milestones and the price of going there.
struct CountrySetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string_view CashJarIconName() const;
  std::string_view CashStackIconName() const { return CashJarIconName(); }
  // An event's are those of its currency skin.
  const Engine::Sprite* CashIconSprite() const;
  const Engine::Sprite* CashStackIconSprite() const;
  const Engine::Sprite* CashJarIconSprite() const;
  // "the Moon", to stand inside a sentence.
  std::string NameWithArticle() const;
  // "USA", in the player's language.
  std::string ShortName() const;
  // That of its first location, and 1 until the saved game knows that location.
  int TokinsPerMilestone() const;
  double UnlockCost() const { return _unlockCost; }
  void SetUnlockCost(double value) { _unlockCost = value; }
  int ManagerCount() const;
  int StrainCount() const;

  std::string Id;
  TranslatedText Name;
  std::vector<std::string> Locations;
  std::vector<Engine::Ptr<PlotMilestoneSetting>> PlotMilestones;
  std::vector<Engine::Ptr<MilestoneSetting>> DispensaryMilestones;
  std::vector<Engine::Ptr<MilestoneSetting>> ProcessingMilestones;
  // The country whose cash pays the price of going there.
  std::string UnlockCostCountryCurrency;
  std::string CashIconName;
  std::string FlagIconName;
  std::string NameAbbreviation;
  std::string travelAnimation;

 private:
  double _unlockCost = 0;
};

}  // namespace Tovra
