/*
 * Fills the two lists of a tournament: the leaderboard's rows and the goals that bring points.
 * Show merges the parts of a leaderboard into _rows before it calls Refresh, because GetDataItems
 * hands out that vector. The goals need no such store, as GetDataItems reads them from the
 * TournamentGoalManager when it is called.
 */
#include "game/UI/Popup/Tournament/TournamentLists.h"

#include <algorithm>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Gameplay/Way.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/State/Destination.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<TournamentBoardList, TournamentGoalWidget, TournamentGoalList>
    TournamentLists;

}  // namespace

void TournamentBoardList::Show(const TournamentLeaderboardState& board, const Engine::Sprite* pointIcon) {
  _pointIcon = pointIcon;
  _rows.clear();
  // A full one needs no excerpts, which may overlap.
  const auto add = [this](const auto& rows) {
    // Ranks must rise strictly from row to row, which drops the overlap; empty entries are skipped
    // too. Top ranks 1, 2, 3 and surrounding ranks 3, 4, 5 give 1 to 5.
    for (const auto& row : rows) {
      if (row && (_rows.empty() || row->Rank > _rows.back()->Rank)) _rows.push_back(row);
    }
  };
  add(board.AllPlayers);
  if (_rows.empty()) add(board.TopRows);
  add(board.SurroundingRows);
  Refresh();
}

Engine::Ref<TournamentLeaderboardRowUI> TournamentBoardList::FindPlayer() {
  const auto& rows = DataItems();
  // No entry is null, since Show has skipped those. The position among the items also serves as
  // the index of the displayed row.
  const auto own = std::ranges::find(rows, gameState()->Account->PlayerID(),
                                     [](const auto& row) { return row->PlayerId; });
  return own == rows.end() ? nullptr : DisplayItem(own - rows.begin());
}

void TournamentBoardList::RefreshDisplayItem(TournamentLeaderboardRowUI& row,
                                             const Engine::Ptr<TournamentLeaderboardRow>& player) {
  row.Row = player;
  row.AssignCashSprite(_pointIcon);
  row.Refresh();
}

void TournamentGoalWidget::Show(const Engine::Ptr<GoalSlotState>& slot) {
  _slot = slot;
  // The slot must hold a goal, which the filter in GetDataItems ensures.
  const GoalState& goal = *slot->goalState;
  _icon->SetSprite(goal.IconSprite());
  _icon->SetColor(goal.CustomIconColor());
  _descriptionLabel->SetText(goal.Description());
  _pointsLabel->SetText('+' + std::to_string(goal.GoalPointDrop));
  // Without a current skin the icon keeps the sprite it has.
  if (const auto skin = TournamentSkinManager::CurrentSkin()) _pointIcon->SetSprite(skin->PointIconSprite);
  _arrow->SetActive(Way::IsThere(goal.FindWay()));
}

void TournamentGoalWidget::OnClicked() {
  // Asked again, as the slot may have lost its goal since it was shown.
  if (_slot->goalState) Way::Follow(_slot->goalState->FindWay(), "tournament");
}

void TournamentGoalWidget::Fields(Engine::FieldList& f) {
  f("icon", _icon);
  f("pointIcon", _pointIcon);
  f("descriptionLabel", _descriptionLabel);
  f("pointsLabel", _pointsLabel);
  f("arrow", _arrow);
  f("OnClicked", &TournamentGoalWidget::OnClicked);
}

std::vector<Engine::Ptr<GoalSlotState>> TournamentGoalList::GetDataItems() {
  const auto* slots = TournamentGoalManager::AllGoalSlots();
  if (!slots) return {};
  // A copy, so that the filter leaves the manager's own slots as they are.
  auto goals = *slots;
  std::erase_if(goals,
                [](const auto& slot) { return !slot || !slot->goalState || !slot->goalState->Kind(); });
  return goals;
}

}  // namespace Tovra
