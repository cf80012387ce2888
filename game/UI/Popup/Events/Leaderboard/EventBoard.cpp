/*
 * Draws an event's leaderboard, with the first rows in fixed places and the rest in a scrolling
 * list below. Begin shows the loading state and Show replaces it with rows, which it expects in
 * order of rank. Show may run again with newer rows, but the board scrolls to the player only the
 * first time after a Begin.
 */
#include "game/UI/Popup/Events/Leaderboard/EventBoard.h"

#include <algorithm>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/Util/ScrollRectExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<EventBoard, EventBoardList> EventBoards;

constexpr float ScrollSeconds = 0.4f;

}  // namespace

// Shared by the fixed places and the list, so that a player looks the same in both. The row gets
// its data and sprite before it is refreshed.
void EventBoardList::ShowRow(TournamentLeaderboardRowUI& row,
                             const Engine::Ptr<TournamentLeaderboardRow>& player) {
  row.Row = player;
  row.AssignCashSprite(&EventBoard::CashSprite());
  row.Refresh();
}

void EventBoardList::Show(LeaderboardRows rows) {
  _rows = std::move(rows);
  Refresh();
}

const Engine::Sprite& EventBoard::CashSprite() {
  const auto& event = EventManager::LiveOrActiveEventSetting();
  const auto skin = event ? event->currencySkin() : nullptr;
  // Without an event, a skin or a currency in it, a stock sprite steps in, since the result is a
  // reference and can't be empty.
  return skin && skin->Currency ? *skin->Currency : *AssetManager::FindSprite("ui_item_cash_event_1");
}

void EventBoard::Begin() {
  _isNew = true;
  _stateToggle->Show("Loading");
}

void EventBoard::Show(const LeaderboardRows& rows) {
  _stateToggle->Show(rows.empty() ? "Nobody" : "Loaded");
  for (std::size_t place = 0; place < _best.size(); place++) {
    // A place stays empty if the list is too short or its player has not taken it. Each place
    // needs its counterpart in _freePlaces, which is read with the same index.
    const auto player = place < rows.size() && HasTaken(*rows[place]) ? rows[place] : nullptr;
    _best[place]->Object().SetActive(static_cast<bool>(player));
    _freePlaces[place]->SetActive(_hasFreePlaces && !player);
    if (player) EventBoardList::ShowRow(*_best[place], player);
  }
  _othersRoot->SetActive(rows.size() > _best.size());
  // The smaller of the two sizes keeps the range valid: with three places, 10 rows leave 7 for the
  // list, and 2 rows leave none.
  _others->Show({rows.begin() + std::min(_best.size(), rows.size()), rows.end()});
  // Waits for the layout, because new rows have no final position before it. Later updates leave
  // the scrolling to the player.
  if (std::exchange(_isNew, false)) Engine::AfterLayout(*this, [this] { ScrollToPlayer(); });
}

bool EventBoard::HasTaken(const TournamentLeaderboardRow& player) const {
  return !_hasFreePlaces || player.Score > 0 || player.PlayerId == gameState()->Account->PlayerID();
}

void EventBoard::Fields(Engine::FieldList& f) {
  f("stateToggle", _stateToggle);
  f("best", _best);
  f("freePlaces", _freePlaces);
  f("hasFreePlaces", _hasFreePlaces);
  f("others", _others);
  f("othersRoot", _othersRoot);
  f("scrollView", _scrollView);
}

void EventBoard::ScrollToPlayer() {
  const LeaderboardRows& rows = _others->DataItems();
  const auto own = std::ranges::find(rows, gameState()->Account->PlayerID(),
                                     [](const auto& row) { return row->PlayerId; });
  // The list lacks the best places, so a player who holds one of them isn't found here. With three
  // places, the fifth row of the board has index 1.
  if (own == rows.end())
    return void(ScrollRectExtensions::ScrollTo(_scrollView, Engine::Axis::Vertical, 1, ScrollSeconds));
  if (const auto row = _others->DisplayItem(own - rows.begin()))
    ScrollRectExtensions::ScrollYTo(_scrollView, row->Object(), ScrollSeconds);
}

}  // namespace Tovra
