/*
 * Counts how often five outside services are called by a game whose player consents, refuses or
 * changes his mind. MeetOutsiders puts itself before the game's scripted server and notes requests
 * by the service's index, while CountingOfferwall stands in for the offer wall, which is called
 * directly and not by address. A Trial joins both in one array of counts, lets the player decide
 * and then gives the game occasion to call them all. HearOnlyOfWhoeverConsents runs the trials and
 * demands calls to all five after consent, and none without it.
 */
#include "tools/lab/Videos/Outsiders.h"

#include <algorithm>
#include <array>
#include <utility>

#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedConsent.h"
#include "engine/Graphics/Picture.h"
#include "engine/Routines/Routines.h"
#include "game/Ads/AdManager.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"
#include "game/Ads/Offerwall/OfferwallService.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Attribution/ConversionValueController.h"
#include "game/Managers/Attribution/ConversionValueInputData.h"
#include "game/Managers/LiveOps/LiveOpsClientController.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using ::Bench::PlayedGame;
using ::Bench::ScriptedConsent;
using enum ConsentService::Status;

// In the order of the counts.
constexpr std::array Outsiders{"reports", "megaRewards", "segmentation", "conversionValue", "offerwall"};
// Names under .invalid do not resolve, so a request that missed the scripted server would reach
// nobody.
constexpr std::string_view Host = ".partner.invalid/";
using Calls = std::array<int, Outsiders.size()>;

// Takes the place of the real offer wall for as long as it lives. It counts into the last element,
// so "offerwall" has to remain the last of Outsiders. As Count is a reference, clearing the array
// clears it too.
struct CountingOfferwall final : OfferwallService {
  explicit CountingOfferwall(Calls& calls) : Count(calls.back()) { Replacement = this; }
  ~CountingOfferwall() override { Replacement = nullptr; }

  void Connect(const std::string&, const std::string&, Listener) override { Count++; }
  void RequestContent(std::string_view) override { Count++; }
  void ShowContent() override {}
  void Complete(const std::string&) override { Count++; }

  int& Count;
};

// In the words of a partner.
std::string Offer() {
  // The page, the impression and the logo all lie at the address of megaRewards, so fetching any
  // of them counts as a call to it.
  const std::string page = "https://megaRewards" + std::string(Host);
  // Each field brings its own leading comma, so it can be appended after another one.
  const auto text = [](std::string_view key, std::string_view words) {
    return ",\"" + std::string(key) + "\":\"" + MarkedLanguage::MadeUp(words) + "\"";
  };
  return R"({"rewards":[{"id":"1","entry_url":")" + page + R"(page","impression_url":")" + page +
         R"(seen","creative":{"rectangle_image_url":")" + page + "logo.png\"" +
         text("offer_text", "Two pizzas for one") +
         text("description_text", "Show this at any Slice & Co. until Sunday.") +
         text("button_text", "Get the code") + text("disclaimer_text", "For adults. One per person.") +
         "}}]}";
}

// A picture's address gets a real PNG and the rewards address the offer. Everything else gets a
// plain "1".
std::string ReplyTo(const std::string& address) {
  if (address.ends_with(".png")) return Engine::Picture({9, 9}).ToPng();
  return address.ends_with("/v1/rewards") ? Offer() : "1";
}

std::string LocalConfig() {
  std::string lines = "offerwallKey=key\n";
  for (const std::string name : Outsiders) {
    if (name != Outsiders.back()) lines += name + "Url=https://" + name + std::string(Host) + "\n";
  }
  return lines;
}

void ComeFarEnoughForPartnersOffers() {
  GrowLocationState& town = *State().FindOrCreateLocationState("2");
  town.IsUnlocked = true;
  town.FindOrCreatePlot(1)->SetStrainKey("Strain1");
}

// All that has ever told somebody something.
void GiveOccasions(PlayedGame& played, const Engine::Lifetime& owner) {
  AdManager::ShowRewardedVideo("2x_boost", owner, {});
  LiveOpsClientController::QueryForSegmentationValue(owner, [](const SegmentationValue&) {});
  Engine::Routines::Start(owner,
                          ConversionValueController::ProcessConversionValueData(ConversionValueInputData()));
  GameEvents::Trigger_FreeCrateClaimed();
  played.game.RunFor(5);
}

// The owner outlives both runs of the game, so that what was started in its name is not cut off
// before it can call anybody.
void DoWhatIsReported(PlayedGame& played) {
  const Engine::Lifetime owner;
  GiveOccasions(played, owner);
  MegaRewardManager::ShowMegaRewardContentForTrigger(EMegaRewardTriggerTypes::FreeCrate);
  played.game.RunFor(30);
}

class Trial {
 public:
  // The decision falls before the restart, and the restart is needed because the outsiders are
  // named in a config that counts from the next start. The counts are not cleared in between.
  explicit Trial(const std::function<void()>& decide) {
    MeetOutsiders(_played, [this](std::size_t outsider) { _calls.at(outsider)++; });
    ComeFarEnoughForPartnersOffers();
    decide();
    _played.Restart(60);
    DoWhatIsReported(_played);
  }

  // Adds up the calls of the running visit and of the one an hour later, so a refusal that is
  // forgotten in either of them shows.
  void Go(const std::function<void()>& decide) {
    GoOn(decide);
    _played.Restart(3600);
    DoWhatIsReported(_played);
  }

  void GoOn(const std::function<void()>& decide) {
    // Cleared before the decision, so calls that the decision itself sets off are counted.
    _calls = {};
    decide();
    DoWhatIsReported(_played);
  }

  // Before it arrives at anybody.
  void RefuseWhatIsOnItsWay() {
    constexpr double SecondsOnItsWay = 18;
    auto& rules = _played.server.Network.Rules;
    rules = {{.UrlPart = std::string(Host),
              .fault = Engine::ScriptedTransport::Fault::FarAway,
              .Delay = SecondsOnItsWay}};
    _played.Restart(60);
    const Engine::Lifetime owner;
    GiveOccasions(_played, owner);
    // The occasions have already taken 5 seconds and this adds 6, so at 11 of 18 seconds the first
    // calls are still under way when the player refuses. The 36 seconds that follow are long
    // enough for them all to arrive.
    _played.game.RunFor(SecondsOnItsWay / 3);
    _calls = {};
    Consent::Choose(false);
    _played.game.RunFor(2 * SecondsOnItsWay);
    rules.clear();
  }

  const Calls& Heard() const { return _calls; }

 private:
  Calls _calls{};
  // Declared after the counts it refers to and before the game, so it is in place when the game is
  // made and remains until the game is gone.
  CountingOfferwall _offerwall{_calls};
  PlayedGame _played;
};

}  // namespace

void MeetOutsiders(PlayedGame& played, std::function<void(std::size_t outsider)> note) {
  // The former server is copied into the new one before it is replaced, and still answers every
  // request that is meant for no outsider.
  played.server.Network.Server = [game = played.server.Network.Server,
                                  note = std::move(note)](const Engine::HttpRequest& request) {
    for (std::size_t index = 0; index < Outsiders.size(); index++) {
      if (!request.Url.starts_with("https://" + std::string(Outsiders.at(index)) + std::string(Host)))
        continue;
      note(index);
      return Engine::HttpResponse{.Status = 200, .Body = ReplyTo(request.Url)};
    }
    return game(request);
  };
  // Callers have to restart the game before this takes effect.
  played.Folder.Write("LiveConfig.txt", LocalConfig());
}

bool HearOnlyOfWhoeverConsents() {
  TextTable table({"player", ">reports", ">mega rewards", ">segments", ">conversion", ">offer wall", ""});
  bool isRight = true;
  const auto report = [&](std::string player, const Calls& heard, bool mayHear) {
    // Works both ways: with consent a single 0 makes the row wrong, without it a single call does.
    // Otherwise a game that calls nobody at all would pass.
    const auto isAsItShould = [mayHear](int calls) { return (calls > 0) == mayHear; };
    const bool isFine = std::ranges::all_of(heard, isAsItShould);
    std::vector<std::string> cells{std::move(player)};
    for (const int calls : heard) cells.push_back(std::to_string(calls));
    cells.emplace_back(isFine ? "" : "WRONG");
    table.AddRow(std::move(cells));
    isRight &= isFine;
  };
  const auto refuse = [] { Consent::Choose(false); };
  const auto agree = [] { Consent::Choose(true); };
  {
    // One game goes through four decisions in turn, so each has to overrule what the one before
    // has left behind.
    Trial trial([] {});
    report("is told of", trial.Heard(), true);
    trial.Go(refuse);
    report("refuses from then on", trial.Heard(), false);
    trial.Go(agree);
    report("agrees again", trial.Heard(), true);
    trial.RefuseWhatIsOnItsWay();
    report("refuses what is on its way", trial.Heard(), false);
  }
  report("has refused in the settings", Trial(refuse).Heard(), false);
  {
    // Made before the Trial, so that the game meets the form from its first start.
    ScriptedConsent region(Required);
    region.PlayerAgrees = false;
    Trial trial([] {});
    report("has refused the region's form", trial.Heard(), false);
    region.PlayerAgrees = true;
    trial.Go(GoogleMobileAdsConsentController::ShowConsentPopup);
    report("agrees to it later", trial.Heard(), true);
  }
  {
    ScriptedConsent region(Required);
    region.PlayerThinks = true;
    Trial trial([] {});
    report("is reading the region's form", trial.Heard(), false);
    // GoOn and not Go: the consent has to work in the running visit, without the help of a
    // restart.
    trial.GoOn([&region] { region.Decide(); });
    report("agrees to it", trial.Heard(), true);
  }
  table.Print();
  return isRight;
}

}  // namespace Tools::Lab
