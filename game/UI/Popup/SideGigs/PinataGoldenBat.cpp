/*
 * Lets the player earn a bat upgrade by watching a video, and shows one of three views to match
 * the pinata's state. Begin hands the video widget its callbacks, which run later and find the
 * pinata by its id, while Show only redraws from the controller it is given.
 */
#include "game/UI/Popup/SideGigs/PinataGoldenBat.h"

#include <cmath>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Widgets/VideoReward.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PinataGoldenBat> RegisteredPinataGoldenBat;

}  // namespace

void PinataGoldenBat::Begin(const Engine::Mortal& owner, const std::string& gigId) {
  const auto reward = [gigId](bool) {
    const auto pinatas = PinataSideGigTypeHandler::Instance();
    if (!pinatas) return;
    Screens::Show("PopupLoading");
    // The loading screen goes up before the request and comes down first in the answer, whether
    // that is good or bad. Success says nothing. After a failure, a pinata that is gone gets the
    // same message as a lost connection.
    pinatas->GrantBatUpgradeFromAd(gigId, [gigId](bool isDone) {
      Screens::Hide("PopupLoading");
      if (isDone) return;
      const auto gig = PinataSideGigTypeHandler::Instance()->FindController(gigId);
      gig && gig->IsGoldenBatOnItsWay()
          ? Say("golden-bat-later", "You get your golden bat as soon as the server answers")
          : Say("pinata-join-error", "There was an error connecting to our servers");
    });
  };
  const auto isOpen = [gigId] {
    const auto pinatas = PinataSideGigTypeHandler::Instance();
    const auto gig = pinatas ? pinatas->FindController(gigId) : nullptr;
    return gig && gig->CanRequestUpgradeFromAd();
  };
  const auto show = [gigId](const Engine::Mortal& viewer, AdManager::Callback callback) {
    AdRewardManager::ShowGoldenBatAd(gigId, viewer, std::move(callback));
  };
  _video->Begin(owner, {.Show = show, .Reward = reward, .IsOpen = isOpen});
}

void PinataGoldenBat::Show(const IPinataSideGigController& gig) {
  const float left = gig.GetGoldenBatAdCooldownRemaining();
  // An offer wins over a cooldown that still runs, and "Nothing" is left when there is neither.
  _views->Show(gig.CanRequestUpgradeFromAd() ? "Offer" : left > 0 ? "Wait" : "Nothing");
  // Rounded up, so that 0.4 seconds left reads as 1 and not as 0.
  _timeLabel->SetText(
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(std::ceil(left)), 2));
}

void PinataGoldenBat::Fields(Engine::FieldList& f) {
  f("views", _views);
  f("video", _video);
  f("timeLabel", _timeLabel);
}

}  // namespace Tovra
