/*
 * Opens the reward and coupon popups with made-up contents, under the names in the table at the
 * end. The gift popups take their rewards as JSON text and are then given time to run. The coupon
 * popup is opened first, and its view and title are set by hand afterwards in ShowCoupon. The
 * refusals choose a reason on top of that, while granted rewards are laid in the inbox beforehand.
 */
#include "engine/Application/Application.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/Presentation.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Rewards/PopupAdminReward.h"
#include "game/UI/Popup/Rewards/PopupCouponClaim.h"
#include "server/Operator/Post.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr const char* Gift = R"([{"reward": "Gems", "qty": "300"}, {"reward": "Tokins", "qty": "1200"},
    {"reward": "Crate4", "qty": "1"}, {"reward": "boost_profit_2x_1h", "qty": "3"}])";
constexpr const char* LargeGift =
    R"([{"reward": "Cash", "qty": "123456789"}, {"reward": "Gems", "qty": "999999"},
    {"reward": "Card", "qty": "1", "val": "25:Strains_C"}, {"reward": "ManagerCard", "qty": "1", "val": "5:Managers_C"},
    {"reward": "SkillPoints", "qty": "12"}, {"reward": "Crate1", "qty": "20"}, {"reward": "Manager2", "qty": "2"}])";
constexpr const char* LongMessage =
    "Liebe Nachbarinnen und Nachbarn, gestern stand der Server drei Stunden lang still, weil jemand den "
    "Stecker für "
    "den Staubsauger gebraucht hat. Das tut uns <b>leid</b>, und der Staubsauger wohnt jetzt woanders.";

// As long as those who run a server may write.
std::string LetterOf(std::size_t length) {
  // Whole sentences are added until the text is at least long enough, then the tail is cut off. A
  // sentence has 51 characters with its closing space, so a length of 120 takes three rounds, 153
  // characters, and is cut back to 120. The text is plain ASCII, so the cut can't split a
  // character.
  std::string letter;
  while (letter.size() < length) letter += "Heute Nacht ruht der Server von zwei bis drei Uhr. ";
  return MarkedLanguage::MadeUp(letter.substr(0, length));
}

void ShowGift(bool isLong) {
  PopupAdminReward::Instance()->ShowForReward(
      isLong ? LargeGift : Gift,
      MarkedLanguage::MadeUp(isLong ? LongMessage
                                    : "Tovra turns three today!\nWe baked you a cake. Then we ate it."));
  Engine::Application::Current().RunFor(2);
}

// Whatever the server says of it.
void ShowCoupon(const char* view, const char* title) {
  PopupCouponClaim::Instance()->ShowForCoupon("SAMPLE");
  Engine::Application::Current().RunFor(1);
  // Both lookups below are dereferenced at once, so the popup must already stand, with a toggle
  // somewhere below it and a label on the object named Title.
  Engine::SceneObject& screen = PopupCouponClaim::Instance()->Object();
  Engine::FindBelow<TransformToggle>(screen)->Show(view);
  Engine::FindOn<Engine::Label>(*Engine::FindNamed(screen, "Title"))->SetText(MarkedLanguage::MadeUp(title));
}

void RefuseCoupon(const char* reason) {
  // This has to come first, since it opens the popup and picks the view; the second toggle, on the
  // object named Reason, is set only then.
  ShowCoupon("LimitReached", "No luck");
  Engine::SceneObject& screen = PopupCouponClaim::Instance()->Object();
  Engine::FindOn<TransformToggle>(*Engine::FindNamed(screen, "Reason"))->Show(reason);
}

void BringRewards(bool isLong) {
  const auto claim = Engine::MakePtr<CouponClaimState>();
  claim->Code = "SAMPLE";
  // The array stays open until the bracket is added below, so the long variant can append two
  // rewards that bring their own leading comma.
  claim->Rewards =
      R"([{"t": "Gems", "v": "250"}, {"t": "Boost", "v": "boost_profit_2x_1h"}, {"t": "SkillPoints", "v": "5"})";
  if (isLong) claim->Rewards += R"(, {"t": "Buds", "v": "500000"}, {"t": "Card", "v": "12:Strains_C"})";
  claim->Rewards += ']';
  // The whole list is replaced, and before the popup opens for the same code.
  State().Account->Inbox->Coupons = {claim};
  ShowCoupon("Claimed", "It's yours!");
}

const ScreenSampleRegistration Gifts[] = {
    {"PopupAdminReward", ShowGift, "gift"},
    {"PopupAdminReward letter",
     [](bool) {
       PopupAdminReward::Instance()->ShowForReward(Gift, LetterOf(Server::Operator::MostLettersWithGift));
       Engine::Application::Current().RunFor(2);
     },
     "gift"},
    {"PopupMessage letter",
     [](bool) {
       Presentation::Current().ShowAlert(LetterOf(Server::Operator::MostLettersOfTitle),
                                         LetterOf(Server::Operator::MostLettersOfMessage));
     },
     "gift"},
    {"PopupCouponClaim checks", [](bool) { ShowCoupon("Loading", "Coupon"); }, "gift"},
    {"PopupCouponClaim gives", BringRewards, "gift"},
    {"PopupCouponClaim refuses", [](bool) { RefuseCoupon("Refused"); }, "gift"},
    {"PopupCouponClaim waits", [](bool) { RefuseCoupon("Unheard"); }, "gift"},
};

}  // namespace
}  // namespace Tools::Lab
