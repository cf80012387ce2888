/*
 * Puts up the settings, inbox, server and other-game popups in the states that the sheets need,
 * each under a name in the table at the end. Typically a sample first writes what it needs into
 * shared state, such as the default settings, the account, the device or the local config, and
 * then shows its popup. Much of that state stays behind afterwards, so values are written for the
 * short form as well as for the long one. The desktop and phone variants prepare their
 * surroundings and then go through ShowSettings.
 */
#include <memory>

#include "bench/samples/ScriptedGames.h"
#include "bench/samples/ScriptedNotifications.h"
#include "engine/Application/Application.h"
#include "engine/Interface/Button.h"
#include "engine/Platform/HeadlessDevice.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/DataFolder.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/LocalConfig.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Settings/PopupServer.h"
#include "game/UI/Popup/Settings/PopupSettings.h"
#include "game/Util/FileHelper.h"
#include "tools/lab/Screens/JoinTest.h"
#include "tools/lab/Screens/Neighbourhood.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using MarkedLanguage::MadeUp;

void ShowSettings(bool withLongestTexts) {
  DefaultSettings& defaults = *GameConfigData::CurrentData()->Settings.Defaults;
  // Takes a pointer to member, so that one body serves all nine fields. It writes in both forms,
  // as a short form shown after a long one would otherwise keep the long one's addresses.
  const auto offer = [&](std::string DefaultSettings::*address) {
    defaults.*address = withLongestTexts ? "https://example.com" : "";
  };
  offer(&DefaultSettings::SupportEmail);
  offer(&DefaultSettings::FaqUrl);
  offer(&DefaultSettings::PrivacyPolicyUrl);
  offer(&DefaultSettings::DiscordServerUrl);
  offer(&DefaultSettings::FacebookPageUrl);
  offer(&DefaultSettings::TwitterPageUrl);
  offer(&DefaultSettings::InstagramPageUrl);
  offer(&DefaultSettings::RedditPageUrl);
  offer(&DefaultSettings::NewsUrl);
  defaults.ShowDiscordSocial = defaults.ShowFBSocial = defaults.ShowTwSocial = defaults.ShowIgSocial = true;
  defaults.ShowDiscordSocialReward = defaults.ShowIgSocialReward = true;
  defaults.SocialClickReward = 25;
  if (withLongestTexts) JoinTest("messages");
  // Comes last, so that the popup opens on the values set above.
  PopupSettings::Instance()->Show();
}

// Which vibrates less than a phone, and cannot always keep a reminder for later.
void ShowSettingsOnADesktop(bool withLongestTexts) {
  // Static, because the popup is still open when this function returns. It is built on the first
  // call only, so LastsLong has to be assigned anew on each call.
  static ::Bench::ScriptedNotifications driver;
  driver.LastsLong = !withLongestTexts;
  // The cast is unchecked and holds only while the current platform is the headless one. The flag
  // stays on the device after the sample, so the phone sample sets its own value.
  static_cast<Engine::HeadlessDevice&>(Engine::Platform::Current().device()).SetCanVibrate(false);
  ShowSettings(withLongestTexts);
}

// With all that there can be to set. The player has connected his account if the texts are long.
void ShowSettingsOnAPhone(bool withLongestTexts) {
  // Shared, because the empty handler subscribed below keeps a copy. That handler does nothing
  // when called: its capture is what keeps the object alive once this function has returned.
  const auto games = std::make_shared<::Bench::ScriptedGames>();
  games->isSignedIn = withLongestTexts;
  games->Name = MadeUp("The greenest grandma of all the seven seas");
  BaseComponent::gameState()->Account->Options->UseGooglePlayGames = withLongestTexts;
  static_cast<Engine::HeadlessDevice&>(Engine::Platform::Current().device()).SetCanVibrate(true);
  // For as long as the screen lasts.
  GameEvents::OnPopupStateChanged.Subscribe(*PopupSettings::Instance(), [games] {});
  const auto name = [](std::string_view partners) {
    FileHelper::WriteAllText(LocalConfig::liveConfigLocalPath, partners);
    LocalConfig::Instance()->Load(Engine::Application::Current().resources(), false);
  };
  // The config has to name a partner while the popup opens. It is emptied and loaded again after
  // that, so that the next sample does not start with this one's partner.
  name("reportsUrl=https://example.com");
  ShowSettings(withLongestTexts);
  name("");
}

void ShowMessages(bool withLongestTexts) {
  InboxState& inbox = *BaseComponent::gameState()->Account->Inbox;
  // The inbox is shared between samples. Without this the short form, which adds nothing, would
  // show the messages of an earlier one.
  inbox.Messages.clear();
  for (int number = 0; number < (withLongestTexts ? 7 : 0); number++) {
    const auto message = Engine::MakePtr<MessageState>();
    // Numbers 0, 2, 4 and 6 get a title, so the list shows messages with and without one.
    if (number % 2 == 0) message->Title = MadeUp("Our greenest weekend of the whole year so far");
    message->Text =
        MadeUp("All crates hold twice as many cards until Monday, also those that you have already got.");
    // The oldest comes first: number 0 is 516,000 seconds old, a little under six days, and number
    // 6 arrives now. The step is 400 seconds short of a full day.
    message->ReceivedTimestamp = TimeManager::Time() - 86'000 * (6 - number);
    inbox.Keep(message);
  }
  Screens::Show("PopupMessages");
}

const ScreenSampleRegistration SettingsSamples[] = {
    {"PopupMessages", ShowMessages},
    {"PopupSettings", ShowSettings},
    {"PopupSettings desktop", ShowSettingsOnADesktop},
    {"PopupSettings phone", ShowSettingsOnAPhone},
    {"PopupServer", [](bool) { Screens::Show("PopupServer"); }},
    {"PopupServer away",
     [](bool) {
       Screens::Show("PopupServer");
       // Switched on by hand after Show, so that opening the popup cannot undo it. The search
       // covers All, since an object that is to be switched on may be off.
       Engine::FindNamed(PopupServer::Instance()->Object(), "Home", Engine::Among::All)->SetActive(true);
     }},
    {"PopupOtherGame",
     [](bool) {
       // The game brought in is a fresh save of the current one, so no second player is needed. It
       // is brought again after GoOnAsBefore, so the popup opens on a game that has returned after
       // that answer.
       const auto bring = [] {
         OtherGame::Bring(Engine::DataFolder::Current().Path(), GameStateSaveManager::Instance()->Save(),
                          ServerSettings::MeetingPlace());
       };
       bring();
       OtherGame::GoOnAsBefore();
       bring();
       Screens::Show("PopupOtherGame");
     }},
    {"PopupGenericConfirm server",
     [](bool withLongestTexts) {
       MeetNeighbours(withLongestTexts);
       const std::string host = withLongestTexts ? "greenest.of.all." : "";
       Screens::Show("PopupServer", {.Key = "https://" + host + "farm.example:8080", .Source = "K7M2QX"});
     }},
    {"PopupGenericConfirm server in the open",
     [](bool withLongestTexts) {
       MeetNeighbours(withLongestTexts);
       // Differs from the sample before only in its scheme: over http the connection is not
       // encrypted.
       const std::string host = withLongestTexts ? "greenest.of.all." : "";
       Screens::Show("PopupServer", {.Key = "http://" + host + "farm.example:8080", .Source = "K7M2QX"});
     }},
    {"PopupSettings languages", [](bool withLongestTexts) {
       ShowSettings(withLongestTexts);
       PopupSettings::Instance()->ViewLanguages();
       // All of them, as if each was translated.
       const auto list = Engine::FindNamed(PopupSettings::Instance()->Object(), "LanguageSelectRoot");
       // Runs after ViewLanguages, so that the choice made there of which buttons to show is
       // overruled and not the other way round.
       for (const auto& button : Engine::FindAllBelow<Engine::Button>(*list, Engine::Among::All))
         button->Object().SetActive(true);
     }}};

}  // namespace
}  // namespace Tools::Lab
