/*
 * Builds the setting of one team pinata from the game's settings document: the general row, the
 * reward track it names and the pinatas in their order. The document is read anew at each call, so
 * nothing here goes stale when it changes. What cannot be resolved is logged, and a setting
 * without pinatas is withheld altogether.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"

#include <algorithm>
#include <iterator>

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra::PinataSideGigSettingsProvider {
namespace {

const GameSettings& Document() { return GameSettingsManager::Settings(); }

void Report(std::string_view text, std::string_view id) {
  Quelmar::Dev::LogError("PinataSideGigSettingsProvider::" + std::string(text).append(id));
}

template <class Row>
Engine::Ptr<Row> FindRow(const std::vector<Engine::Ptr<Row>>& rows, std::string_view key) {
  const auto row =
      std::ranges::find_if(rows, [key](const auto& candidate) { return candidate && candidate->Key == key; });
  // An empty key finds nothing, even if some row has an empty key itself.
  return key.empty() || row == rows.end() ? nullptr : *row;
}

auto BuildPinatas(const PinataSideGigGameSettings& gig) {
  std::vector<Engine::Ptr<PinataSideGigStatsGameSettings>> pinatas;
  for (const std::string& key : gig.PinataOrder) {
    // An unknown key is left out and the rest close up: A, X, B without X becomes A, B. A key
    // named twice is hung up twice.
    if (auto pinata = FindRow(Document().PinataSideGigStats, key)) {
      pinatas.push_back(std::move(pinata));
    } else {
      Report("BuildPinatas - no pinata stats for key: ", key);
    }
  }
  return pinatas;
}

auto BuildRewardTrack(const PinataSideGigGameSettings& gig) {
  std::vector<Engine::Ptr<PinataSideGigTeamGoalsGameSettings>> track;
  std::ranges::copy_if(Document().PinataSideGigTeamGoals, std::back_inserter(track),
                       [&gig](const auto& goal) { return goal->GoalTrack == gig.GoalKey; });
  // Claimed rewards are saved by their position here. The stable sort leaves equal thresholds in
  // document order, so the same document gives the same positions.
  std::ranges::stable_sort(track, {}, [](const auto& goal) { return goal->CandyThreshold; });
  return track;
}

}  // namespace

bool AreSettingsAvailable() { return !Document().PinataSideGigs.empty(); }

bool HasSettingFor(std::string_view balanceId) {
  return static_cast<bool>(FindRow(Document().PinataSideGigs, balanceId));
}

std::optional<PinataSideGigSetting> GetConfig(std::string_view balanceId) {
  const auto general = FindRow(Document().PinataSideGigs, balanceId);
  if (!general) {
    Report("GetConfig - no config found for: ", balanceId);
    return {};
  }
  PinataSideGigSetting setting{general, BuildRewardTrack(*general), BuildPinatas(*general)};
  // The rotation divides by the number of pinatas, so an empty list must not get out. An empty
  // reward track may.
  if (!setting.Pinatas.empty()) return setting;
  Report("GetConfig - no pinatas resolved for: ", balanceId);
  return {};
}

}  // namespace Tovra::PinataSideGigSettingsProvider
