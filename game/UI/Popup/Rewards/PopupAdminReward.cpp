/*
 * Hands out a gift first and shows it afterwards as a fan of cards. ShowForReward keeps the gift
 * that Give returns and passes it to the list, which copies its rows and deals one card for each.
 * Closing the screen reveals the gift.
 */
#include "game/UI/Popup/Rewards/PopupAdminReward.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Setting/Language.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupAdminReward, AdminGiftList> RegisteredPopupAdminReward;

constexpr float SecondsToFirstCard = 0.45f;
constexpr float SecondsBetweenCards = 0.1f;

}  // namespace

void AdminGiftList::Show(const AdminGift& gift) {
  _rows = gift.Rows();
  Refresh();
}

void AdminGiftList::RefreshDisplayItem(GiftCard& card, const AdminGift::RewardsHolder& row) {
  const std::string quantity = NumberFormat::LetterSuffix(row.Quantity, 1);
  // Cash stands as a bare amount, everything else as a count, such as "x5".
  card.Show(row.Look, row.Icon, row.RewardType == AdminRewardTypes::Cash ? quantity : "x" + quantity);
  // They come one after the other, and lie like a hand of cards.
  const auto index = static_cast<float>(&row - DataItems().data());
  // The index above comes from the row's address, so the row must lie in DataItems() and not be a
  // copy. Four cards have their middle at 1.5, between the second and the third.
  const float middle = static_cast<float>(DataItems().size() - 1) / 2;
  card.LandAfter(SecondsToFirstCard + index * SecondsBetweenCards);
  // Five cards are turned by 8, 4, 0, -4 and -8. With seven the outermost would reach 12, and are
  // held at 8.
  card.transform().SetRotation(std::clamp((middle - index) * 4, -8.0f, 8.0f));
}

void PopupAdminReward::ShowForReward(std::string_view rows, std::string_view message) {
  std::optional<AdminGift> gift = AdminGift::Give(rows);
  if (!gift) return;
  _gift = std::move(gift);
  _messageLabel->SetText(
      message.empty() ? Language::Lookup("gift-greeting", "This is for you. Have fun with it!") : message);
  _rewardList->Show(*_gift);
  Show();
}

void PopupAdminReward::OnHide() {
  // The gift is taken out before it is revealed, so hiding again does not reveal it twice.
  if (const auto gift = std::exchange(_gift, std::nullopt)) gift->Reveal();
}

void PopupAdminReward::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("MessageLabel", _messageLabel);
  f("RewardList", _rewardList);
}

}  // namespace Tovra
