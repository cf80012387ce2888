/*
 * Lets a tester see and change what is known of the player as a high-value viewer. Draw handles
 * the buttons, the revenue field and the video delay first and prints Listing last, so a change
 * that a button makes is read back in the same frame. The viewer flag and the revenue history are
 * read from the game state's Commerce; the panel itself holds just the typed text and whether it
 * was refused. The offers listed are those of the place where the player is, the event or the main
 * game.
 */
#include "tools/panels/PopupCheatHvv.h"

#include <imgui.h>

#include <charconv>
#include <numeric>

#include "engine/Storage/Preferences.h"
#include "game/Ads/AdManager.h"
#include "game/Ads/HighValuableViewer.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {
namespace {

using namespace Tovra;

constexpr const char* Line = "----------------";
// Dollars, far above what any video earns.
constexpr double MostRevenue = 1000;
constexpr float LongestDelay = 10;

// The event's state is used without a check, so pass true only while the player's current location
// is an event, as Listing does. An empty key means that no offer is set, and a red text is
// returned in its place.
std::string CurrentOffer(bool isAtEvent) {
  const std::string& key = isAtEvent ? EventQueries::CurrentLocationEventState()->CurrentAdOffer
                                     : PlayedGame::State()->Commerce->CurrentAdOffer;
  if (!key.empty()) return key;
  return isAtEvent ? " <color=red>No Events ad Offers" : "<color=red>No Main ads Offer Offer";
}

// Shows the tables purchased in the active event between the offer's two bounds, green where the
// offer fits and red where it does not. Without an active event the count is 0.
std::string TableRange(const AdOfferSetting& offer) {
  const auto& event = EventQueries::ActivePlayerEvent();
  const int tables = event ? event->TotalTablesPurchased : 0;
  // The lower bound is included and the upper is not: with a minimum of 5 and a maximum of 10, 5
  // to 9 tables are within and 10 is outside.
  const bool isWithin = tables >= offer.MinPlantedTable && tables < offer.MaxPlantedTable;
  const std::string color = isWithin ? "<color=green>" : "<color=red>";
  return " " + color + " " + Format(" Min:{0}", offer.MinPlantedTable) + " </color>" +
         Format("TPT:{0} ", tables) + color + Format(" Max:{0}  </color>", offer.MaxPlantedTable);
}

void AddOffers(std::vector<std::string>& lines, bool isAtEvent) {
  const auto& event = EventQueries::LiveOrActiveEventSetting();
  // The loop below reads the event's balance settings, so without an event or its settings nothing
  // is added and the listing goes on with the next heading.
  if (isAtEvent && (!event || !event->BalanceSettings())) return;
  for (const auto& offer :
       isAtEvent ? event->BalanceSettings()->EventAdOffers : GameSettingsManager::Settings().AdOffers) {
    lines.push_back("  <size=15>-- " + offer->Key + " " +
                    (offer->HVV ? "<color=green> HVV" : "<color=red> HVV") +
                    Format("</color>  Weight: {0}", offer->Weight) + (isAtEvent ? TableRange(*offer) : ""));
  }
}

}  // namespace

// Writes the flag directly, without regard to the revenue history or the thresholds, then raises
// the event so that its listeners learn of the change.
void PopupCheatHvv::ForceSetHVV(bool isHighValueViewer) {
  PlayedGame::State()->Commerce->IsHighValueViewer = isHighValueViewer;
  GameEvents::Trigger_OnHVVUpdated();
}

bool PopupCheatHvv::AddAdRevenue(const std::string& text) {
  double revenue = 0;
  const char* const end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, revenue);
  // The whole text must be a number: "0.05" passes, while "0.05x" leaves a rest and an empty text
  // gives an error. The range is tested in the negated form because from_chars also reads "nan",
  // for which both comparisons are false, so it is refused too.
  if (error != std::errc() || rest != end || !(revenue >= 0 && revenue <= MostRevenue)) return false;
  HighValuableViewer().UpdateLastFiveAdsRevenueHistory(revenue);
  return true;
}

void PopupCheatHvv::ClearAddAdRevenueList() { PlayedGame::State()->Commerce->LastAdsRevenue().clear(); }

std::vector<std::string> PopupCheatHvv::Listing() {
  const DefaultSettings& settings = GameSettingsManager::Defaults();
  SavedCommerce& commerce = *PlayedGame::State()->Commerce;
  const std::vector<double>& history = commerce.LastAdsRevenue();
  const bool isAtEvent = EventQueries::IsCurrentLocationEvent();
  const std::string isViewer = commerce.IsHighValueViewer ? "<color=green> True" : "<color=red> False";
  // The mean of the entries actually held, so 0.05 and 0.15 give 0.1. An empty history gives 0
  // instead of a division by zero.
  const double average = history.empty() ? 0
                                         : std::accumulate(history.begin(), history.end(), 0.0) /
                                               static_cast<double>(history.size());

  std::vector<std::string> lines{
      " is HVV " + isViewer + " ",
      std::string(" is HVV Enabled ") +
          (settings.IsHighValueViewerEnabled ? "<color=green> YES" : "<color=red> NO") + " ",
      Format(" is VIP {0}", VIPManager::IsVipUser() ? "True" : "False"),
      Format("Hvv Threshold Enter : {0}  ", settings.HighValueViewerThresholdEnter),
      Format("Hvv Threshold Exit : {0}  ", settings.HighValueViewerThresholdExit),
      Format("Hvv Threshold Ads amount : {0}  ", settings.HighValueViewerMinAdsCount),
      Line,
      " <color=green>Current OFFER KEY ",
      std::string("  -- Location is ") + (isAtEvent ? "Event" : "Main") + " ",
      CurrentOffer(isAtEvent),
      Line,
      " <color=green>ALL AD OFFERS "};
  AddOffers(lines, isAtEvent);
  lines.emplace_back(Line);
  lines.push_back(Format(" last {0} Ads Revenue List ", settings.HighValueViewerMinAdsCount));
  for (const double revenue : history) lines.push_back(Format(" -- {0}", revenue));
  lines.emplace_back(Line);
  lines.push_back(Format(" Average revenue per {0} ads ", settings.HighValueViewerMinAdsCount));
  lines.push_back(Format("Average: {0} is hvv ", average) + isViewer);
  return lines;
}

void PopupCheatHvv::Draw() {
  if (ImGui::Button("Make high-value")) ForceSetHVV(true);
  ImGui::SameLine();
  if (ImGui::Button("Make usual")) ForceSetHVV(false);
  ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x / 3);
  ImGui::InputText("##Revenue", _revenue, sizeof _revenue);
  ImGui::SameLine();
  // The refusal is remembered because Draw runs again in the next frame; the red hint stays until
  // an accepted amount is added.
  if (ImGui::Button("Add revenue")) _isRefused = !AddAdRevenue(_revenue);
  ImGui::SameLine();
  if (ImGui::Button("Forget all")) ClearAddAdRevenueList();
  ImGui::SameLine();
  if (ImGui::Button("Ad network")) AdManager::OpenProviderDebug();
  if (_isRefused) DrawMarkedText("<color=red>A video earns 0 to 1000, as in 0.05.");
  // The preference is the only store of the delay: it is read anew at each drawing and written
  // back only when the slider moves.
  float delay = Engine::Preferences::Current().GetFloat(AdManager::DelayKey);
  ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x / 3);
  if (ImGui::SliderFloat("Seconds until a video opens", &delay, 0, LongestDelay, "%.1f"))
    Engine::Preferences::Current().SetFloat(AdManager::DelayKey, delay);
  for (const std::string& line : Listing()) DrawMarkedText(line);
}

}  // namespace Tools::Panels
