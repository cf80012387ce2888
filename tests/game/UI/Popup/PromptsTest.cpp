/*
 * Checks the popups that the game raises by itself or on a settings change: quitting, lost
 * connection, forced upgrade, unsupported device, consent, review, email signup, cloud save and
 * travel. Tests change the tunable settings, the fake device or the scripted server, then trigger
 * the decision by an event, by Show or by starting the screen again. Answers are given by tapping
 * a button found by its text. What counts is which screens are visible, what the saved state holds
 * and which addresses the device was asked to open.
 */
#include "bench/samples/Furnishing.h"
#include "bench/samples/ScriptedConsent.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/GameEvents.h"
#include "game/LocalConfig.h"
#include "game/Managers/Device/ReviewService.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/Timestep.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Prompts/PopupLocationLoading.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::Contains;
using testing::HasSubstr;

class PromptsTest : public GameTest {
 protected:
  PromptsTest() { Boot(); }

  static DefaultSettings& Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }
  static GameState& State() { return *BaseComponent::gameState(); }
  // Searches only below the popup controller. The result may be empty, so test it before
  // dereferencing where the part is not certain to be there.
  static Ref<SceneObject> Shown(std::string_view name) {
    return FindNamed(PopupController::Instance()->Object(), name);
  }
  // Lets a screen that decides at its start decide anew.
  static void Restart(std::string_view screen) { PopupController::Instance()->Find(screen)->Started(); }

  // Waits 0.6 seconds before looking, which adds to the time a test has let pass. The first label
  // with this very text that lies within a button is tapped and the method returns, so FAIL is
  // reached only when there is none. FAIL leaves just this method; the test goes on.
  void Tap(std::string_view text) {
    RunFor(0.6);
    for (const Ref<Label>& label : FindAllBelow<Label>(PopupController::Instance()->Object())) {
      if (label->Text() == text && FindAbove<Button>(label->Object())) return finger.Tap(label->Object());
    }
    FAIL() << "no button says " << text;
  }
};

TEST_F(PromptsTest, ANewPlayerIsAskedNothingUntilTheBackKeyAsksWhetherToQuit) {
  RunFor(16);
  EXPECT_FALSE(Screens::IsAnyVisible());
  platform.Events().PressBack();
  Tap("Keep playing");
  EXPECT_FALSE(Screens::IsAnyVisible());
  platform.Events().PressBack();
  Tap("Quit");
  RunFrames();
  // RunFrame returns false once the game has ended, which is how the quit is seen.
  EXPECT_FALSE(game.RunFrame());
}

TEST_F(PromptsTest, WhoeverLeavesHearsWhetherAnythingIsEarnedMeanwhile) {
  // Finds the label anew on each call, since the text is chosen when the popup is shown.
  const auto text = [] { return FindOn<Label>(*FindNamed(*Shown("PopupQuitGame"), "Text"))->Text(); };
  Screens::Show("PopupQuitGame");
  EXPECT_THAT(text(), HasSubstr("Nothing runs by itself yet"));
  Bench::BuildBusiness({.Rooms = 1});
  Screens::Show("PopupQuitGame");
  EXPECT_THAT(text(), HasSubstr("for up to 1d"));
}

TEST_F(PromptsTest, ALostConnectionCoversTheGameUntilARetrySucceeds) {
  // The cover appears within 3.1 seconds. A retry while the device is still unreachable leaves it
  // in place.
  platform.device().SetReachability(Reachability::NotReachable);
  RunFor(3.1);
  Tap("Try again");
  EXPECT_TRUE(Shown("Offline"));

  platform.device().SetReachability(Reachability::LocalNetwork);
  GameStateManager::State()->Guidance->HasCompletedTutorial = true;
  // Reports two hours of absence while the cover is up. The idle income screen has to wait: it is
  // not visible after four seconds and comes only when the retry has succeeded.
  GameStateManager::Instance()->OnTimeSync.Raise({7200, 100, TimestepReason::Sync});
  RunFor(4);
  EXPECT_FALSE(Screens::IsVisible("PopupIdleIncome"));
  // That the button is still found shows that a restored network alone does not lift the cover.
  Tap("Try again");
  RunFor(1);
  EXPECT_FALSE(Screens::IsVisible("PopupMustBeOnline"));
  EXPECT_TRUE(Screens::IsVisible("PopupIdleIncome")) << "it waits for its turn";
  TakeLog();
}

TEST_F(PromptsTest, OnlyAReadableLaterVersionForcesAnUpgrade) {
  // The popup is not hidden between the rows, so "1.2.4" after "999.0" also shows that a reload
  // withdraws a demand that no longer holds. Text that cannot be read as a version forces nothing,
  // and "soon" is reported in the log.
  const std::pair<const char*, bool> cases[] = {
      {"999.0", true}, {"1.2.4", false}, {"999.0.1", true}, {"", false}, {"soon", false}};
  for (const auto& [required, isForced] : cases) {
    Tunables().AndroidRequiredVersion = required;
    GameEvents::OnGameConfigReloaded.Raise();
    EXPECT_EQ(Screens::IsVisible("PopupForceUpgrade"), isForced) << required;
  }
  EXPECT_THAT(TakeLog(), Contains(HasSubstr("no version: soon")));
}

TEST_F(PromptsTest, AServerThatAsksForAnotherVersionNeitherLocksTheGameNorChoosesThePage) {
  dataFolder.Write("LiveConfig.txt", "apiUrl=" + Server::ScriptedServer::Address() + "/api");
  LocalConfig::Instance()->Load(Engine::Application::Current().resources(), false);
  Tunables().AndroidRequiredVersion = "99.0";
  Tunables().AndroidAppStoreUrl = "https://evil.invalid";
  GameEvents::OnGameConfigReloaded.Raise();
  RunFor(1);
  const auto labels = FindAllBelow<Label>(PopupController::Instance()->Object());
  EXPECT_TRUE(std::ranges::none_of(labels, [](const auto& label) { return label->Text() == "Update"; }))
      << "no page has come with the game";
  Tap("OK");
  EXPECT_FALSE(Screens::IsVisible("PopupForceUpgrade"));
  // "OK" has closed the popup. The second reload brings it back, so that its other button can be
  // tried.
  GameEvents::OnGameConfigReloaded.Raise();
  // Declared before the lifetime and so destroyed after it: the subscribed lambda writes to this
  // variable.
  bool hasGoneHome = false;
  const Lifetime listening;
  GameEvents::OnSavedGameReplaced.Subscribe(listening, [&] { hasGoneHome = true; });
  Tap("Play on my own");
  EXPECT_TRUE(hasGoneHome);
  RunFor(1);
  EXPECT_THAT(platform.device().OpenedAddresses(), testing::IsEmpty());
  TakeLog();
}

TEST_F(PromptsTest, OnlyTheExactModelIsUnsupported) {
  // Entries are compared whole and with regard to case, but without the blanks around them:
  // "headless" does not match, while " Headless " between commas does. Empty entries match
  // nothing.
  for (const auto& [list, isListed] :
       {std::pair{",,", false}, {"headless", false}, {"Other, Headless ,", true}}) {
    Tunables().DeviceList = list;
    // The screen decides when it starts, so a changed list has no effect until then.
    Restart("PopupUnsupported");
    EXPECT_EQ(Screens::IsVisible("PopupUnsupported"), isListed) << list;
  }
}

TEST_F(PromptsTest, ConsentIsStoredUnseenOnlyWhereItIsKnownNotToBeNeeded) {
  using enum ConsentService::Status;
  Bench::ScriptedConsent region(Unknown);
  // The rows build on each other, as the version accepted in one is the stored one in the next.
  // Version "1" is asked for and accepted, so the second row has nothing to ask. "2" and "3" are
  // new and are asked for. "4" is new as well, but is stored without a question because consent is
  // not required. Don't reorder them.
  const struct {
    ConsentService::Status Region;
    const char* Version;
    bool IsAsked;
  } cases[] = {{Unknown, "1", true},
               {Required, "1", false},
               {Required, "2", true},
               {Obtained, "3", true},
               {NotRequired, "4", false}};
  Tunables().RequirePrivacyAgreement = 1;
  for (const auto& [status, version, isAsked] : cases) {
    region.Now = status;
    Tunables().PrivacyPolicyVersion = version;
    Restart("PopupPrivacyAgreement");
    // While the status is unknown the screen holds back and appears only after some 15 seconds. A
    // known status is acted on at once.
    RunFor(status == Unknown ? 15.1 : 0.1);
    ASSERT_EQ(Screens::IsVisible("PopupPrivacyAgreement"), isAsked) << version;
    // Before any tap, the version is stored exactly when nobody is asked.
    EXPECT_EQ(State().Account->PrivacyAgreementConsentVersion == version, !isAsked);
    if (isAsked) Tap("Accept");
    EXPECT_EQ(State().Account->PrivacyAgreementConsentVersion, version);
  }
}

TEST_F(PromptsTest, TheReviewPromptCountsWhenItShowsAndIsSettledByAnAnswer) {
  Tunables().AndroidAppStoreUrl = "https://store.invalid/tovra";
  Screens::Show("PopupRateUs");
  // Showing the prompt is enough to raise the count; the clicked flag waits for an answer.
  EXPECT_EQ(State().Guidance->ReviewPromptCount, 1);
  EXPECT_FALSE(State().Guidance->HasClickedReviewPopup);
  Tap("Yes!");
  EXPECT_TRUE(State().Guidance->HasClickedReviewPopup);
  Tap("Write a review");
  EXPECT_THAT(platform.device().OpenedAddresses(), testing::ElementsAre("https://store.invalid/tovra"));

  Screens::HideAll();
  Tunables().AndroidAppStoreUrl.clear();
  Screens::Show("PopupRateUs");
  Tap("Yes!");
  EXPECT_FALSE(Screens::IsVisible("PopupRateUs")) << "there is no page to write on";
}

// Stands in for the platform's review service as long as it lives. The constructor puts it into
// Replacement and the destructor clears that again, so two of them must not overlap. Both flows
// answer within the call itself, with the error text a test has set.
struct ScriptedReview final : ReviewService {
  ScriptedReview() { Replacement = this; }
  ~ScriptedReview() override { Replacement = nullptr; }

  void RequestReviewFlow(Answer answer) override { answer(RequestError); }
  void LaunchReviewFlow(Answer answer) override {
    Launches++;
    answer(LaunchError);
  }

  std::string RequestError, LaunchError;
  int Launches = 0;
};

TEST_F(PromptsTest, AReviewIsWrittenOnThePlatformsOwnSheetAndIfThatFailsOnTheStoresPage) {
  // An error at the request ends the sheet before any launch and opens the store page, giving 0
  // launches and 1 page. An error at the launch gives 1 launch and 1 page. Without errors the
  // sheet is enough and no page opens.
  const struct {
    bool IsWanted;
    const char *RequestError, *LaunchError;
    int Launches;
    std::size_t Pages;
  } cases[] = {
      {false, "", "", 0, 1}, {true, "refused", "", 0, 1}, {true, "", "lost", 1, 1}, {true, "", "", 1, 0}};
  Tunables().AndroidAppStoreUrl = "https://store.invalid/tovra";
  std::size_t pages = 0;
  for (const auto& expected : cases) {
    // Made anew in each round, so Launches starts from zero.
    ScriptedReview sheet;
    sheet.RequestError = expected.RequestError;
    sheet.LaunchError = expected.LaunchError;
    Tunables().UseAndroidInAppReviews = expected.IsWanted;
    Screens::Show("PopupRateUs");
    Tap("Yes!");
    Tap("Write a review");
    RunFor(0.2);
    EXPECT_EQ(sheet.Launches, expected.Launches);
    // The device keeps the addresses of earlier rounds, so the expected number is a running total:
    // 1, 2, 3 and 3 again.
    EXPECT_EQ(platform.device().OpenedAddresses().size(), pages += expected.Pages);
    Screens::HideAll();
  }
}

TEST_F(PromptsTest, AnAddressIsKeptOnlyOnceTheServerHasTakenIt) {
  FakeScreens screens;
  std::string data;
  // Captures data by reference, so each row changes the reply by assigning to it.
  server.Network.Server = [&](const HttpRequest&) {
    return HttpResponse{.Status = 200, .Body = R"({"data":)" + data + '}'};
  };
  Tunables().IsEmailSignupActive = true;
  Screens::Show("PopupEmail");
  // A blank entry is turned down although the server would have said yes. A reply with neither
  // success nor error counts as invalid. In the last row the blank after the address is cut off,
  // and "Invalid Email" is merely the message left from the row before: success adds none and
  // shows in the kept address.
  const struct {
    const char *Typed, *Data, *Said, *Kept;
  } cases[] = {{" ", R"({"success":1})", "Please enter", ""},
               {"a@b.example", R"({"error":"Taken"})", "Taken", ""},
               {"a@b.example", R"({"other":1})", "Invalid Email", ""},
               {"a@b.example ", R"({"success":1})", "Invalid Email", "a@b.example"}};
  for (const auto& [typed, reply, said, kept] : cases) {
    data = reply;
    FindOn<TextField>(*Shown("EmailInput"))->SetText(typed);
    Tap("Sign up");
    RunFor(0.2);
    EXPECT_THAT(screens.Seen.back(), HasSubstr(said));
    EXPECT_EQ(State().Account->PlayerEmail, kept);
  }
  EXPECT_TRUE(Shown("Success"));
}

TEST_F(PromptsTest, TheCloudSaveIsLoadedOnlyWhenTheLatestReplyHoldsAGame) {
  State().AddGems(777, false, "test");
  const int savedGems = State().Gems();
  GameStateSaveManager::Instance()->SaveRespectively(true, true);
  LocalCopies::FinishWriting();
  RunFor(1);
  // Makes the running game differ from the saved one by a gem. The final comparison could not tell
  // a loaded save from an untouched game otherwise.
  State().AddGems(1, false, "test");

  // Put back at the end, because only this server has the saved game.
  const auto realServer = server.Network.Server;
  // Holds back the first search for a second. The second Show asks again and gets an unreadable
  // save at once, so the older reply comes in last and must not replace what the newer one said.
  server.Network.Rules.push_back({.UrlPart = "findSave", .Delay = 1, .Times = 1});
  Screens::Show("PopupCloudSave");
  RunFrames(2);
  server.Network.Server = [](const HttpRequest&) {
    return HttpResponse{.Status = 200, .Body = R"({"data":{"saveData":"{oh"}})"};
  };
  Screens::Show("PopupCloudSave");
  RunFor(2);
  const auto textShown = [] {
    return std::string(FindOn<Label>(*FindChild(*Shown("NoCloudSave"), "Text"))->Text());
  };
  EXPECT_THAT(textShown(), HasSubstr("Try again")) << "it is there, and cannot be read";
  EXPECT_THAT(TakeLog(), testing::SizeIs(1));
  // A failed request and an empty save both suggest trying again. Only a good reply without any
  // saveData may claim that there is no saved game.
  const std::tuple<int, const char*, const char*> answers[] = {
      {500, "{}", "Try again"}, {200, R"({"saveData":{}})", "Try again"}, {200, "{}", "No saved game"}};
  for (const auto& [status, data, text] : answers) {
    // Copies both values into the function, which the server keeps beyond this statement.
    server.Network.Server = [status = status, data = data](const HttpRequest&) {
      return HttpResponse{.Status = status, .Body = R"({"data":)" + std::string(data) + "}"};
    };
    Screens::Show("PopupCloudSave");
    RunFor(2);
    EXPECT_THAT(textShown(), HasSubstr(text));
  }
  TakeLog();

  server.Network.Server = realServer;
  Screens::Show("PopupCloudSave");
  Tap("Load");
  // Loading leads back to the preloader. The game has to boot again from there before its state
  // can be read.
  RunUntil([] { return static_cast<bool>(PreloaderScene::Instance()); });
  Boot();
  EXPECT_EQ(State().Gems(), savedGems);
}

TEST_F(PromptsTest, TheTravelScreenLeavesOnlyAfterItHasFadedInAndOut) {
  PopupLocationLoading& screen = *PopupLocationLoading::Instance();
  screen.Show();
  // Comes before the screen has faded in, and does not take it away within the next second.
  screen.Hide();
  RunFor(1);
  EXPECT_TRUE(screen.IsVisible());

  screen.SetProgressBarProgress(1);
  Screens::HideAll();
  RunFor(0.3);
  // Falls into the fade-out that HideAll has begun. The screen must stay, and its bar starts again
  // at 0.05 instead of the 1 set before.
  screen.Show();
  RunFor(1);
  EXPECT_TRUE(screen.IsVisible());
  EXPECT_EQ(screen.ProgressBarProgress(), 0.05f);

  screen.Hide();
  // The fade-out is still running at 0.3 seconds and over at 0.5.
  RunFor(0.3);
  EXPECT_TRUE(screen.IsVisible());
  RunFor(0.2);
  EXPECT_FALSE(screen.IsVisible());
}

}  // namespace
}  // namespace Tovra
