/*
 * Draws one line of a leaderboard from Row, which has to be set before Refresh is called. The
 * player's own line differs from the rest: its face and name come from the local account instead
 * of the entry, its plate has another colour, and a click on it may lead to choosing a name. The
 * score's icon is set separately, through AssignCashSprite.
 */
#include "game/UI/Popup/Tournament/TournamentLeaderboardRowUI.h"

#include <algorithm>
#include <iterator>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Components/Text/PlayerName.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TournamentLeaderboardRowUI> RegisteredLeaderboardRow;

constexpr double FirstShortScore = 1e6;
// Gold, silver and bronze.
constexpr Engine::Color Medals[] = {Engine::Color::FromRgb(0xffc23c), Engine::Color::FromRgb(0xc3d3de),
                                    Engine::Color::FromRgb(0xe3a06a)};
constexpr Engine::Color Others = Engine::Color::FromRgb(0xffffff);
constexpr Engine::Color Own = Engine::Color::FromRgb(0xffe39a);

}  // namespace

// Without a row or a game state the answer is no, so it can be asked before either is there.
bool TournamentLeaderboardRowUI::IsCurrentPlayer() const {
  return Row && gameState() && Row->PlayerId == gameState()->Account->PlayerID();
}

void TournamentLeaderboardRowUI::AssignCashSprite(const Engine::Sprite* icon) {
  // A null icon keeps the sprite that is already set.
  if (icon) _scoreIcon->SetSprite(icon);
}

void TournamentLeaderboardRowUI::Refresh() {
  if (!Row) return;
  // Both bounds protect the array: rank 2 takes Medals[1], silver, while rank 0, which is shown as
  // a dash, would read in front of the first entry, and rank 4 past the last.
  const bool hasMedal = Row->Rank >= 1 && Row->Rank <= std::ssize(Medals);
  _medal->Object().SetActive(hasMedal);
  if (hasMedal) _medal->SetColor(Medals[Row->Rank - 1]);
  _rankLabel->SetText(Row->Rank > 0 ? std::to_string(Row->Rank) : "-");
  // The server hears of the player's changes a moment later than he does.
  SavedAccount& own = *gameState()->Account;
  _avatar->Show(IsCurrentPlayer() ? own.GetCurrentAvatarKey() : Row->Avatar);
  if (IsCurrentPlayer()) {
    // Others know him by a name that was drawn for him, until he chooses one.
    PlayerName::Show(*_nameLabel,
                     own.HasSetPlayerName ? own.PlayerName : Language::Lookup("leaderboard-you", "You"));
  } else {
    PlayerName::Show(*_nameLabel, Row->Nickname.empty() ? Language::Lookup("leaderboard-nameless", "A grower")
                                                        : Row->Nickname);
  }
  // A negative score is shown as 0.
  _scoreLabel->SetText(NumberFormat::LetterSuffix(std::max(Row->Score, 0.0), 1, true, FirstShortScore));
  _plate->SetColor(IsCurrentPlayer() ? Own : Others);
  // An entry without a profile cannot be clicked, as OnClicked would have nothing to open for it.
  _button->SetInteractable(Row->HasProfile());
}

void TournamentLeaderboardRowUI::OnClicked() {
  // A player who has not chosen a name is asked for one first. Once he has, his own line opens his
  // profile like any other.
  if (IsCurrentPlayer() && !gameState()->Account->HasSetPlayerName) {
    Screens::Show("PopupChooseName", {.Source = "tournament"});
  } else {
    Screens::Show("PopupProfile", {.Key = Row->PlayerId});
  }
}

void TournamentLeaderboardRowUI::Fields(Engine::FieldList& f) {
  f("plate", _plate);
  f("medal", _medal);
  f("button", _button);
  f("avatar", _avatar);
  f("scoreIcon", _scoreIcon);
  f("rankLabel", _rankLabel);
  f("nameLabel", _nameLabel);
  f("scoreLabel", _scoreLabel);
  f("OnClicked", &TournamentLeaderboardRowUI::OnClicked);
}

}  // namespace Tovra
