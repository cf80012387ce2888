/*
 * Fetches one offer for one kind of occasion over HTTP and holds it until ConsumeContent.
 * LoadContent starts SendRewardRequest, whose reply passes through HandleRewardRequestSuccess to
 * Hold, which fills _content and starts the download of the logo. Each routine that talks to a
 * server is wrapped in Consent::WhileGiven. A failed or unusable reply leaves _content empty, and
 * no new request is made until LoadContent is called again.
 */
#include "game/Managers/MegaRewards/TrofeoMegaRewardContentProvider.h"

#include <utility>

#include "engine/Math/ColorText.h"
#include "engine/Network/Network.h"
#include "engine/Records/Json.h"
#include "engine/Routines/Routines.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Managers/MegaRewards/TrofeoMessages.h"
#include "game/Managers/MegaRewards/TrofeoSettings.h"
#include "game/Online/GeoLocationManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

using namespace Engine;
using namespace Quelmar;

constexpr int MaxTries = 3;
constexpr double BaseTimeBetweenRetries = 2;
constexpr std::size_t MostReplyBytes = 1 << 20;

// Without a game state the player's id is empty and the player counts as no spender. One saved
// purchase is enough to be a spender.
std::string CreateRewardsRequestBody(EMegaRewardTriggerTypes type) {
  TrofeoRewardsRequestBody body;
  body.PlacementId = TrofeoSettings::PlacementId(type);
  body.CountryCode = GeoLocationManager::CountryCodeIso2();
  const auto& state = BaseNonComponent::gameState();
  body.Identifiers.AppUserId = state ? state->Account->PlayerID() : "";
  const bool isSpender = state && !state->Commerce->Purchases.empty();
  body.Attributes.SpenderProfile = isSpender ? "spender" : "non_spender";
  return Json::Write(body);
}

std::string ReasonOf(const HttpResponse& response) {
  return response.Reason.empty() ? "status " + std::to_string(response.Status) : response.Reason;
}

// Both parts are needed: a reply that arrives with status 404 may carry no network failure. Any
// status below 400 passes.
bool HasSucceeded(const HttpResponse& response) {
  return response.Failure == HttpFailure::None && response.Status < 400;
}

// The routine takes its own share of the content, so the logo still reaches a screen that shows
// the offer after the provider has let go of it.
Routine<> DownloadLogo(std::string address, std::shared_ptr<MegaRewardContent> content) {
  for (int attempt = 1; attempt <= MaxTries; attempt++) {
    const WebPicture::Result result = co_await WebPicture::Fetch(address);
    content->Logo = result.Picture;
    if (result.Picture) co_return;
    Dev::LogWarning("TrofeoSpriteDownloader::Failed to download image (attempt " + std::to_string(attempt) +
                    " / " + std::to_string(MaxTries) + "): " + result.Reason);
    // The wait grows with each attempt: 2 seconds after the first, 4 after the second. The third
    // is the last, so nothing follows it.
    if (attempt < MaxTries) co_await Seconds(BaseTimeBetweenRetries * attempt);
  }
}

Routine<> TellOfImpression(std::string address) {
  const HttpRequest request{.Url = std::move(address), .MostBytes = MostReplyBytes};
  const HttpResponse response = co_await Network::Fetch(request);
  if (!HasSucceeded(response)) Dev::LogError("Error sending impression url " + ReasonOf(response));
}

}  // namespace

void TrofeoMegaRewardContentProvider::LoadContent() {
  // The running request is checked as well as the content, because between sending and reply there
  // is no content yet and a second call would ask twice.
  if (_content || _request.IsRunning() || TrofeoSettings::BaseUrl().empty()) return;
  _request = Routines::Start(*this, Consent::WhileGiven(SendRewardRequest()));
}

void TrofeoMegaRewardContentProvider::ConsumeContent() {
  // The exchange empties _content even when there is no impression address to call. A second call
  // finds nothing and returns, so one offer is reported no more than once.
  if (!std::exchange(_content, {}) || _impressionUrl.empty()) return;
  Routines::Start(*this, Consent::WhileGiven(TellOfImpression(std::exchange(_impressionUrl, {}))));
}

Routine<> TrofeoMegaRewardContentProvider::SendRewardRequest() {
  const HttpRequest request{.Method = HttpMethod::Post,
                            .Url = TrofeoSettings::BaseUrl() + "/v1/rewards",
                            .ContentType = "application/json",
                            .Body = CreateRewardsRequestBody(_type),
                            .MostBytes = MostReplyBytes};
  const HttpResponse response = co_await Network::Fetch(request);
  if (HasSucceeded(response)) {
    HandleRewardRequestSuccess(response.Body);
  } else {
    Dev::LogError("Error on Trofeo reward request: " + ReasonOf(response));
  }
}

void TrofeoMegaRewardContentProvider::HandleRewardRequestSuccess(const std::string& reply) {
  // An empty reply means no offer and is not logged as an error.
  if (reply.empty()) return;
  try {
    const auto response = Json::Parse<TrofeoRewardsRequestResponse>(reply);
    // Further rewards in the reply are ignored, even if the first turns out to be unusable.
    if (!response.Rewards.empty() && response.Rewards.front()) Hold(*response.Rewards.front());
  } catch (const Json::Error& error) {
    Dev::LogError("Error deserializing Trofeo reward request: " + std::string(error.what()));
  }
}

void TrofeoMegaRewardContentProvider::Hold(const TrofeoRewardItem& item) {
  // Both checks come before _content is made, so HasLoadedContent stays false for an offer that
  // cannot be shown.
  if (!item.Creative) return;
  // A button that leads nowhere is no offer.
  if (!IsWebAddress(item.EntryUrl)) return Dev::LogError("The page of a mega reward is no web address");
  const TrofeoRewardItemCreative& creative = *item.Creative;
  // From here to the end nothing waits, so whoever sees the content finds its texts complete. The
  // logo alone may be added later.
  _content = std::make_shared<MegaRewardContent>();
  _content->Id = item.Id;
  _content->PlacementId = TrofeoSettings::PlacementId(_type);
  _content->Title = creative.OfferText;
  _content->Description = creative.DescriptionText;
  _content->Disclaimer = creative.DisclaimerText;
  _content->ButtonText = creative.ButtonText;
  _content->ButtonUrl = item.EntryUrl;
  // A colour that cannot be read becomes opaque white.
  _content->LogoBackgroundColor = ParseColor(creative.LogoBackgroundColor).value_or(Color{1, 1, 1, 1});
  // An unusable impression address does not spoil the offer; it just goes unreported. Assigning
  // the empty text also clears the address of an earlier offer.
  _impressionUrl = IsWebAddress(item.ImpressionUrl) ? item.ImpressionUrl : "";
  if (!creative.RectangleImageUrl.empty())
    Routines::Start(*this, Consent::WhileGiven(DownloadLogo(creative.RectangleImageUrl, _content)));
}

}  // namespace Tovra
