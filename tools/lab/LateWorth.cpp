#include "tools/lab/LateWorth.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <ranges>
#include <stdexcept>
#include <vector>

#include "engine/Storage/Files.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/LateGame.h"
#include "tools/lab/Timeline/Habits.h"

namespace Tools::Lab {
namespace {

// Of the time that he goes without it. Who loses a hundredth of it is half a day late after two months on
// Mars.
constexpr double LeastShareOfTime = 0.01;
// Of what crates, goals and deals bring.
constexpr double LeastShareOfGifts = 0.05;
// So many standard errors above nothing are no luck.
constexpr double Certainty = 2.5;
// What is learned for so few points may be only seen.
constexpr int FewPoints = 5;
constexpr std::string_view Mars = "7";
// These players never tap.
constexpr std::string_view ForTaps[] = {Tovra::SkillTreeSkills::TapPower,
                                        Tovra::SkillTreeSkills::RoomUnlockPower};

int PointsFor(const Tovra::GameSettings& settings, std::string_view skill) {
  int points = 0;
  for (const auto& level : settings.SkillUpgradeLevels) {
    if (level->Key == skill) points += level->SkillPointCost;
  }
  return points;
}

// What helps one country alone is learned while that is the newest one. All else must last.
std::string CountryFor(const Tovra::SkillTreeSetting& skill) {
  const bool isForAll = skill.SkillType != Tovra::SkillTreeSkills::Profit || skill.SkillTarget == "All";
  return isForAll ? std::string(Mars) : skill.SkillTarget;
}

// Whether these names, with commas between, have one of both.
bool Names(std::string_view names, std::string_view one, std::string_view other) {
  return std::ranges::any_of(names | std::views::split(','), [=](const auto& part) {
    const std::string_view name(part.begin(), part.end());
    return name == one || name == other;
  });
}

std::vector<Lack> FindLacks(std::string_view only, const std::optional<std::string>& config) {
  std::vector<Lack> lacks;
  for (const std::string_view habit : Habits::All()) {
    if (only.empty() || Names(only, "habits", habit))
      lacks.push_back({.Habit = std::string(habit), .Country = std::string(Mars)});
  }
  const auto document =
      Tovra::GameConfigData::Parse(config ? Engine::Files::Read(*config) : BuiltInConfigText());
  for (const auto& skill : document->Settings.Skills) {
    if ((only.empty() || Names(only, "skills", skill->Key)) &&
        PointsFor(document->Settings, skill->Key) > FewPoints &&
        std::ranges::count(ForTaps, skill->SkillType) == 0)
      lacks.push_back({.Skill = skill->Key, .Country = CountryFor(*skill)});
  }
  return lacks;
}

class Mean {
 public:
  void Add(double value) {
    _count++;
    _sum += value;
    _squares += value * value;
  }

  double Value() const { return _count > 0 ? _sum / _count : 0; }
  double Error() const {
    return _count > 1 ? std::sqrt((_squares / _count - Value() * Value()) / (_count - 1)) : 0;
  }
  bool IsNoLuck() const { return _count > 1 && Value() > Certainty * Error(); }

 private:
  double _count = 0;
  double _sum = 0;
  double _squares = 0;
};

struct Worth {
  void Add(const Loss& loss) {
    HoursBehind.Add(loss.HoursBehind);
    GemsLost.Add(loss.GemsLost);
    GemsWon.Add(loss.GemsWon);
  }
  double ShareOfGifts() const { return GemsWon.Value() > 0 ? GemsLost.Value() / GemsWon.Value() : 0; }
  bool IsNoticed(const Lack& lack) const {
    const double leastHours = LeastShareOfTime * 24 * lack.DaysUntilMissed();
    return (HoursBehind.IsNoLuck() && HoursBehind.Value() >= leastHours) ||
           (GemsLost.IsNoLuck() && ShareOfGifts() >= LeastShareOfGifts);
  }

  Mean HoursBehind, GemsLost, GemsWon;
};

void Print(const LatePlayer& who, const Lack& lack, const Worth& worth) {
  std::printf("| %s | %s | %.1f ± %.1f in %.0f days | %.0f%%%s |\n", lack.Name().c_str(), who.Style.c_str(),
              worth.HoursBehind.Value(), worth.HoursBehind.Error(), lack.DaysUntilMissed(),
              100 * worth.ShareOfGifts(), worth.IsNoticed(lack) ? "" : " !");
  std::fflush(stdout);
}

}  // namespace

bool PrintLateWorth(int mostGames, int processes, std::string_view only,
                    const std::optional<std::string>& config) {
  std::vector<Lack> lacks = FindLacks(only, config);
  if (lacks.empty()) throw std::invalid_argument("--only names nothing that could be missed");
  std::puts("| Goes without | Player | Hours behind | Fewer gifts |\n|---|---|---|---|");
  // Some things only help who stays long enough to see managers rest, and watches videos.
  for (const LatePlayer& who : {LatePlayer{"casual", 0}, LatePlayer{"keen", 6}}) {
    std::map<std::string, Worth> worths;
    // What is noticed at once needs no more games.
    for (int seed = 1; seed <= mostGames && !lacks.empty(); seed++) {
      for (const Loss& loss : PlayLateGame(who, seed, lacks, processes, config))
        worths[lacks[loss.Lack].Name()].Add(loss);
      std::erase_if(lacks, [&](const Lack& lack) {
        const Worth& worth = worths[lack.Name()];
        if (worth.IsNoticed(lack)) Print(who, lack, worth);
        return worth.IsNoticed(lack);
      });
    }
    for (const Lack& lack : lacks) Print(who, lack, worths[lack.Name()]);
  }
  return lacks.empty();
}

}  // namespace Tools::Lab
