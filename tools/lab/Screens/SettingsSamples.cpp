#include "engine/Interface/Button.h"
#include "engine/Scene/Search.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/UI/Popup/Settings/PopupSettings.h"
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
  defaults.ShowDiscordSocial = defaults.ShowFBSocial = defaults.ShowTwSocial = defaults.ShowIgSocial = true;
  defaults.ShowDiscordSocialReward = defaults.ShowIgSocialReward = true;
  defaults.SocialClickReward = 25;
  PopupSettings::Instance()->Show();
}

const ScreenSampleRegistration SettingsSamples[] = {
    {"PopupSettings", ShowSettings},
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
