#pragma once

#include <cstdint>
#include <string>

#include "engine/Forward.h"

namespace Tovra {

// How many cards of each rarity are unlocked.
struct RaritySummary {
  // Other players' come from outside, and may be any numbers.
  std::int64_t Total() const {
    return std::int64_t{CommonsUnlockedCount} + RaresUnlockedCount + EpicsUnlockedCount +
           LegendariesUnlockedCount;
  }

  void Fields(Engine::FieldList& f);

  int CommonsUnlockedCount = 0;
  int RaresUnlockedCount = 0;
  int EpicsUnlockedCount = 0;
  int LegendariesUnlockedCount = 0;
};

struct StrainStateSummary : RaritySummary {
  std::int64_t TotalStrainUnlocked() const { return Total(); }
};

struct ManagerStateSummary : RaritySummary {
  std::int64_t TotalManagersUnlocked() const { return Total(); }
};

// How many trophies of each kind were won.
struct TrophyStateSummary {
  int TotalTrophiesCount() const { return BronzeCount + SilverCount + GoldCount + DiamondCount; }

  void Fields(Engine::FieldList& f);

  int BronzeCount = 0;
  int SilverCount = 0;
  int GoldCount = 0;
  int DiamondCount = 0;
};

// The lifetime earnings of the countries "1" to "7", as players read them.
struct ProfitStateSummary {
  void Fields(Engine::FieldList& f);

  std::string USApps;
  std::string CApps;
  std::string EUpps;
  std::string MOpps;
  std::string UKIpps;
  std::string AUSpps;
  std::string MARpps;
};

}  // namespace Tovra
