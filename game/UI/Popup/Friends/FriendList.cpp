/*
 * Supplies the cards with the account's friends and the removal callback, fits them to the width
 * at hand, and staggers their entrance.
 */
#include "game/UI/Popup/Friends/FriendList.h"

#include <algorithm>

#include "engine/Arranging/Grid.h"
#include "engine/Scene/Registration.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FriendList> RegisteredFriendList;

constexpr float LeastWidthOfTwo = 1000;
constexpr std::size_t MostSeen = 8;
constexpr float SecondsBetweenDrops = 0.05f;

}  // namespace

void FriendList::Drop() {
  // Cards beyond the eighth do not drop; the eighth starts after 7 * 0.05 = 0.35 seconds.
  for (std::size_t index = 0; index < std::min(ItemCount(), MostSeen); index++) {
    if (const auto card = DisplayItem(index)) card->Drop(SecondsBetweenDrops * static_cast<float>(index));
  }
}

void FriendList::Resized() {
  const auto grid = Engine::FindOn<Engine::Grid>(Object());
  const float room = transform().Size().X - grid->Padding().Left - grid->Padding().Right;
  // The padding is already off: a room of 1000 with a spacing of 20 gives two columns of 490,
  // while 999 gives one of 999.
  const float width = room < LeastWidthOfTwo ? room : (room - grid->Spacing().X) / 2;
  // Without any room yet, the old cell stays.
  if (width > 0) grid->SetCell({width, grid->Cell().Y});
}

std::vector<Engine::Ptr<FriendState>> FriendList::GetDataItems() { return gameState()->Account->Friends; }

void FriendList::RefreshDisplayItem(PopupSocialFriend& card, const Engine::Ptr<FriendState>& friendState) {
  card.Friend = friendState;
  card.OnRemoveFriendClicked = OnRemoveFriendClicked;
  card.Refresh();
}

}  // namespace Tovra
