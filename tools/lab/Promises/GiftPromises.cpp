// The cards of a gift and of a coupon against what the player then has.
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Amounts = std::vector<double>;

Amounts Owned() {
  return {1.0 * State().Gems(), 1.0 * State().GetTokinsAtLocation(FirstLocationId),
          1.0 * State().GetSkillPointsAtLocation(FirstLocationId)};
}

// "x1.2 K"
Amounts ReadCards() {
  Amounts said;
  const auto screen = PopupController::Instance()->TopMostPopup();
  for (const auto& label : Engine::FindAllBelow<Engine::Label>(screen->PopupGameObject())) {
    if (label->Object().Name() == "QuantityLabel")
      said.push_back(NumberFormat::Parse(label->Text().substr(1)));
  }
  return said;
}

const Promise Gifts([](Session& session, Ledger& ledger) {
  const auto claim = Engine::MakePtr<CouponClaimState>();
  claim->Code = "LAB";
  claim->Rewards =
      R"([{"t": "Gems", "v": "300"}, {"t": "Buds", "v": "1200"}, {"t": "SkillPoints", "v": "2"}])";
  State().Account->Inbox->Coupons.push_back(claim);
  constexpr const char* Rows = R"([{"reward": "Gems", "qty": "300"}, {"reward": "Tokins", "qty": "1200"},
      {"reward": "SkillPoints", "qty": "2"}])";
  const std::pair<const char*, const char*> screens[] = {{"PopupAdminReward", Rows},
                                                         {"PopupCouponClaim", "LAB"}};
  for (const auto& [screen, key] : screens) {
    const Amounts before = Owned();
    Screens::Show(screen, {.Key = key});
    session.played.game.RunFor(2);
    const Amounts said = ReadCards();
    Promise::CloseScreens(session);
    const Amounts after = Owned();
    for (std::size_t card = 0; card < before.size(); card++) {
      ledger.Expect("gift", std::string(screen) + ", card " + std::to_string(card + 1),
                    card < said.size() ? said[card] : 0, after[card] - before[card]);
    }
  }
});

}  // namespace
}  // namespace Tools::Lab
