/*
 * Fills a card with the figures of one saved game and loads that game when the player asks for it.
 * The owner sets Save first and then calls Refresh, which needs it; IsLocal and OnLoadClicked also
 * accept an empty Save. Loading goes through GameStateSaveManager, and only a failure is answered
 * here, with a message.
 */
#include "game/UI/Popup/Prompts/GameSaveInfoUI.h"

#include <ctime>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/EngineExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameSaveInfoUI> RegisteredGameSaveInfoUI;

// "03/07/24 14:05"; empty for a time beyond the calendar.
std::string DateText(std::time_t seconds) {
  std::tm date{};
  char text[32];
  // gmtime_r gives UTC, not the player's local time: 86400 becomes "01/02/70 00:00". strftime
  // returns the number of characters written, 14 here, which becomes the string's length.
  return gmtime_r(&seconds, &date)
             ? std::string(text, std::strftime(text, sizeof text, "%m/%d/%y %H:%M", &date))
             : "";
}

}  // namespace

// Compares SaveIDs rather than pointers, so a separately parsed copy of the running game counts as
// local too. Without a Save the answer is false.
bool GameSaveInfoUI::IsLocal() const { return Save && Save->Account->SaveID == gameState()->Account->SaveID; }

void GameSaveInfoUI::Refresh() {
  const Engine::Ptr<CountryState> country = Save->CurrentCountryState();
  // The one label that Fields lets be absent, hence the check.
  if (_townsLabel) _townsLabel->SetText(std::to_string(EconomyQueries::LocationUnlockedCount(*Save)));
  // A save without a current country shows a balance of 0.
  _cashBalanceLabel->SetText(EngineExtensions::Readable(country ? country->Cash() : 0));
  _gemsLabel->SetText(EngineExtensions::Readable(Save->Gems()));
  _timePlayedLabel->SetText(
      Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(Save->Totals->TimeSpentInGame)));
  _timestampLabel->SetText(DateText(Save->Account->SavedTimestamp));
}

void GameSaveInfoUI::OnLoadClicked() {
  if (!Save) return;
  // Sent before loading, because it reports the id and play time of the running game, which the
  // load replaces.
  AnalyticsManager::Send("cloud_save_restore", {{"og_player_id", gameState()->Account->PlayerID()},
                                                {"time_in_game", gameState()->Totals->TimeSpentInGame},
                                                {"restored_time_in_game", Save->Totals->TimeSpentInGame},
                                                {"restored_player_id", Save->Account->mStoredPlayerId}});
  if (GameStateSaveManager::Instance()->LoadGameState(Save, std::string(Save->Account->mStoredPlayerId)))
    return;
  Presentation::Current().ShowMessage(
      Language::Lookup("cloud-save-load-failed", "The game could not be written to this device."));
}

void GameSaveInfoUI::Fields(Engine::FieldList& f) {
  f("TownsLabel", _townsLabel, Engine::FieldOption::MayBeAbsent);
  f("CashBalanceLabel", _cashBalanceLabel);
  f("GemsLabel", _gemsLabel);
  f("TimePlayedLabel", _timePlayedLabel);
  f("TimestampLabel", _timestampLabel);
  f("OnLoadClicked", &GameSaveInfoUI::OnLoadClicked);
}

}  // namespace Tovra
