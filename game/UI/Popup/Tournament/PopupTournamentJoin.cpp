/*
 * Welcomes the player to a tournament and leads him on to its main screen. Open finds the
 * tournament by the request's key, fills in the name, pictures, time left and prizes, and calls
 * Show last, so that the screen appears complete. OnGoClicked passes no key on, because the main
 * screen picks its tournament by itself.
 */
#include "game/UI/Popup/Tournament/PopupTournamentJoin.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Popup/Tournament/TournamentRewardsGroup.h"
#include "game/UI/Popup/Tournament/TournamentScreen.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupTournamentJoin> RegisteredPopupTournamentJoin;

}  // namespace

void PopupTournamentJoin::Open(const ScreenRequest& request) {
  const auto tournament = FindShownTournament(request.Key);
  // Name and skin both come from the setting, so without it the screen does not open at all.
  if (!tournament || !tournament->TournamentSetting()) return;
  const auto skin = TournamentSkinManager::GetSkin(tournament->TournamentSetting()->SkinId);
  _titleLabel->SetText(std::string(tournament->TournamentSetting()->Name));
  // A missing skin clears the pictures, which would otherwise remain from an earlier tournament.
  _banner->SetSprite(skin ? skin->BannerSprite : nullptr);
  _cup->SetSprite(skin ? skin->HUDIcon : nullptr);
  _text->SetText(Strings::Format(
      Language::Lookup("tournament-welcome", "You're in! Collect {0} and climb the leaderboard."),
      {skin ? skin->PointLabel(2) : ""}));
  _timeLeftLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
      Quelmar::Duration(tournament->TimeRemaining()), 2));
  // The player's own place has no part in this: the first reward is shown as what can be won.
  _prizes->RewardSetting = tournament->FirstRewardSetting();
  _prizes->Refresh();
  Show();
}

void PopupTournamentJoin::OnGoClicked() {
  Hide();
  Screens::Show("PopupGoalTournament", {.Source = "join"});
}

void PopupTournamentJoin::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("banner", _banner);
  f("cup", _cup);
  f("titleLabel", _titleLabel);
  f("text", _text);
  f("timeLeftLabel", _timeLeftLabel);
  f("prizes", _prizes);
  f("OnGoClicked", &PopupTournamentJoin::OnGoClicked);
}

}  // namespace Tovra
