#include "bench/samples/ScriptedNotifications.h"
#include "engine/Interface/Button.h"
#include "engine/Platform/HeadlessDevice.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/DataFolder.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Settings/PopupServer.h"
#include "game/UI/Popup/Settings/PopupSettings.h"
#include "tools/lab/Screens/Neighbourhood.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void ShowSettings(bool withLongestTexts) {
  DefaultSettings& defaults = *GameConfigData::CurrentData()->Settings.Defaults;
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
  PopupSettings::Instance()->Show();
}

// Which vibrates less than a phone, and cannot always keep a reminder for later.
void ShowSettingsOnADesktop(bool withLongestTexts) {
  static ::Bench::ScriptedNotifications driver;
  driver.LastsLong = !withLongestTexts;
  static_cast<Engine::HeadlessDevice&>(Engine::Platform::Current().device()).SetCanVibrate(false);
  ShowSettings(withLongestTexts);
}

const ScreenSampleRegistration SettingsSamples[] = {
    {"PopupSettings", ShowSettings},
    {"PopupSettings desktop", ShowSettingsOnADesktop},
    {"PopupServer", [](bool) { Screens::Show("PopupServer"); }},
    {"PopupServer away",
     [](bool) {
       Screens::Show("PopupServer");
       Engine::FindNamed(PopupServer::Instance()->Object(), "Home", Engine::Among::All)->SetActive(true);
     }},
    {"PopupOtherGame",
     [](bool) {
       OtherGame::Bring(Engine::DataFolder::Current().Path(), GameStateSaveManager::Instance()->Save());
       Screens::Show("PopupOtherGame");
     }},
    {"PopupGenericConfirm server",
     [](bool withLongestTexts) {
       MeetNeighbours(withLongestTexts);
       const std::string host = withLongestTexts ? "greenest.of.all." : "";
       Screens::Show("PopupServer", {.Key = "https://" + host + "farm.example:8080", .Source = "K7M2QX"});
     }},
    {"PopupSettings languages", [](bool withLongestTexts) {
       ShowSettings(withLongestTexts);
       PopupSettings::Instance()->ViewLanguages();
       // All of them, as if each was translated.
       const auto list = Engine::FindNamed(PopupSettings::Instance()->Object(), "LanguageSelectRoot");
       for (const auto& button : Engine::FindAllBelow<Engine::Button>(*list, Engine::Among::All))
         button->Object().SetActive(true);
     }}};

}  // namespace
}  // namespace Tools::Lab
