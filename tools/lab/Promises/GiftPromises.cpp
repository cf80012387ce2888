// The cards of a gift and of a coupon against what the player then has.
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/Promises/Wealth.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

const Promise Gifts([](Session& session, Ledger& ledger) {
  const auto claim = Engine::MakePtr<CouponClaimState>();
  claim->Code = "LAB";
  // The same three amounts as in Rows below, but under other field names, and with "Buds" where
  // Rows says "Tokins".
  claim->Rewards =
      R"([{"t": "Gems", "v": "300"}, {"t": "Buds", "v": "1200"}, {"t": "SkillPoints", "v": "2"}])";
  // The claim must lie in the inbox before its screen opens, since that screen is given only the
  // code "LAB".
  State().Account->Inbox->Coupons.push_back(claim);
  constexpr const char* Rows = R"([{"reward": "Gems", "qty": "300"}, {"reward": "Tokins", "qty": "1200"},
      {"reward": "SkillPoints", "qty": "2"}])";
  const std::pair<const char*, const char*> screens[] = {{"PopupAdminReward", Rows},
                                                         {"PopupCouponClaim", "LAB"}};
  for (const auto& [screen, key] : screens) {
    // Taken before the screen opens, so that goods count whether they are given on opening, during
    // the two seconds or on closing. What the screen says must be read before it closes.
    const Wealth before = WealthAtHome();
    Screens::Show(screen, {.Key = key});
    session.played.game.RunFor(2);
    const Wealth said = ReadRewards(PopupController::Instance()->TopMostPopup()->PopupGameObject());
    Promise::CloseScreens(session);
    ExpectGain(ledger, "gift", screen, said, before);
  }
});

}  // namespace
}  // namespace Tools::Lab
