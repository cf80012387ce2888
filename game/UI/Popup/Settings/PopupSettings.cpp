/*
 * Drives the settings popup: option toggles, quality, language, account, player id and links to
 * help. Click handlers change the options or a manager's state, mostly tell the player with a
 * short message, and save, but they leave the toggles and rows alone. Drawing belongs to Refresh,
 * RefreshAccount and ShowPlayerId, which OnBeforeShow registers together with the values and
 * events that each depends on. So a click travels from handler to state, and from there through
 * KeepFresh back to the widgets. A row or button is hidden when the platform, configuration or
 * account has nothing behind it.
 */
#include "game/UI/Popup/Settings/PopupSettings.h"

#include <algorithm>

#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/Toggle.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/QualityChoice.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Device/VibrationManager.h"
#include "game/Managers/Friends/PlatformServiceAccount.h"
#include "game/Managers/Friends/ZendeskManager.h"
#include "game/Managers/LiveOps/NewsManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Notifications/NotificationManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Language.h"
#include "game/Setting/LanguageCodes.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Text/PlayerName.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Settings/SocialPageButton.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;
using Language::Lookup;

// Constructed at start-up for the sake of registering the component type; nothing below refers to
// it.
const ComponentRegistration<PopupSettings> RegisteredPopupSettings;

// How long the label confirms a copy, counted from the latest tap.
constexpr double CopiedSeconds = 1;
constexpr Color IdColor = Color::FromRgb(0x6b5636);
constexpr Color CopiedColor = Color::FromRgb(0x2f9349);

// As its speakers call it.
std::string OwnName(std::string_view language) { return Lookup("language-name", "English", language); }

// Its own name is the first thing that a translation gives.
bool IsTranslated(std::string_view language) {
  // English has to be let through first, since its name equals itself and the comparison would
  // reject it. A language without its own "language-name" gets the fallback "English" from
  // OwnName, which equals the English name, and so counts as untranslated.
  return language == "English" || OwnName(language) != OwnName("English");
}

// Reads what the sprite library uses at this moment, not the stored choice, so ToggleQuality must
// switch the library before it asks for the name. Whatever is not High reads as low.
std::string QualityName() {
  return SpriteLibrary::Current().quality() == Quality::High ? Lookup("high", "HIGH") : Lookup("low", "LOW");
}

}  // namespace

// Flips the saved option through a reference, so the sound, the message and the save that follow
// work with the new value. The toggle itself follows because OnBeforeShow lists MuteMusic among
// what Refresh watches.
void PopupSettings::ToggleMusic() {
  bool& isMuted = gameState()->Account->Options->MuteMusic;
  isMuted = !isMuted;
  isMuted ? SoundManager::Instance()->MuteMusic() : SoundManager::Instance()->PlayMusic();
  // Despite its key, the first one tells of silence.
  isMuted ? Say("music-on", "Music muted") : Say("music-off", "Playing music");
  SaveRequests::SaveLocally();
}

// Works as ToggleMusic does, except that the sound manager takes the new state as an argument.
void PopupSettings::ToggleSfx() {
  bool& isMuted = gameState()->Account->Options->MuteSfx;
  isMuted = !isMuted;
  SoundManager::Instance()->MuteSfx(isMuted);
  isMuted ? Say("sound-off", "Sound Fx muted") : Say("sound-on", "Playing sound Fx");
  SaveRequests::SaveLocally();
}

// The option speaks of silence, so turning reminders on means making it false. Registration is
// asked for at that moment and not when they are turned off. Scheduling runs in both cases, after
// the flip, so that it meets the new choice.
void PopupSettings::ToggleNotifications() {
  bool& isSilent = gameState()->Account->Options->SilenceNotifications;
  isSilent = !isSilent;
  if (!isSilent) NotificationManager::RegisterForNotifications();
  NotificationManager::ScheduleNotifications();
  isSilent ? Say("pn-off", "Muted push notification reminders")
           : Say("pn-on", "Sending push notification reminders");
  SaveRequests::SaveLocally();
}

// The option is not written here: the new value is worked out from it and handed to
// VibrationManager. The sample buzz comes after that, so it is requested under the new choice and
// not the old one.
void PopupSettings::ToggleVibrations() {
  const bool isAllowed = !gameState()->Account->Options->AllowVibrations;
  VibrationManager::AllowVibrations(isAllowed);
  VibrationManager::HapticFeedback();
  isAllowed ? Say("vibrations", "Vibrations") : Say("vibrations-off", "No Vibrations");
  SaveRequests::SaveLocally();
}

// The choice lives in Consent and not in the options, which is why Refresh listens to
// Consent::OnChanged for this toggle.
void PopupSettings::ToggleReports() {
  const bool mayTell = !Consent::HasChosenToTell();
  Consent::Choose(mayTell);
  mayTell ? Say("reports-on", "Partners may learn how you play")
          : Say("reports-off", "Partners no longer learn how you play");
}

// Starts from the quality in use and picks the other one. The library is then given what
// QualityChoice reports as current, so the two agree even if that differs from what was asked for.
// Only after this does QualityName give the new name for the message, and the event tells Refresh
// and other listeners.
void PopupSettings::ToggleQuality() {
  const bool wasHigh = SpriteLibrary::Current().quality() == Quality::High;
  QualityChoice::Choose(wasHigh ? Quality::Standard : Quality::High);
  SpriteLibrary::Current().SetQuality(QualityChoice::Current());
  Say("quality-changed", "Quality Changed: {0}", {QualityName()});
  GameEvents::Trigger_OnQualitySettingChanged();
  SaveRequests::SaveLocally();
}

// Switching the root on also triggers Refresh, which watches whether it is active and hides the
// messages button meanwhile.
void PopupSettings::ViewLanguages() {
  SoundManager::Play(ShowSoundName);
  _languageSelectRoot->SetActive(true);
}

void PopupSettings::CloseLanguages() {
  SoundManager::Play(HideSoundName);
  _languageSelectRoot->SetActive(false);
}

// The language is selected before the message, so what is said comes after the change. It is named
// by its own name, as its button shows it. The selected language is not among the triggers listed
// for Refresh, but closing the list changes the root's active state, which is, and so the flag,
// label and current mark get redrawn.
void PopupSettings::SetLanguage(std::string_view language) {
  Language::SetSelectedLanguage(language);
  SaveRequests::SaveLocally();
  Say("language-changed", "Language changed to {0}", {OwnName(language)});
  CloseLanguages();
}

// Swaps the id for a confirmation in the same label, then has ShowPlayerId put the text and the
// colour back.
void PopupSettings::PlayerIDTapped() {
  Platform::Current().device().SetClipboardText(gameState()->Account->PlayerID());
  _playerIdLabel->SetText(Lookup("copied-to-clipboard", "Copied To Clipboard!"));
  _playerIdLabel->SetColor(CopiedColor);
  // An earlier tap's timer must not cut this confirmation short. With taps at 0 and 0.6 seconds,
  // the first timer would bring the id back at 1.0; stopped, it leaves that to the second one at
  // 1.6.
  _copiedTimer.Stop();
  _copiedTimer = Routines::After(Showing(), CopiedSeconds, [this] { ShowPlayerId(); });
}

void PopupSettings::ProfileClicked() { Screens::Show("PopupProfile"); }

void PopupSettings::LoadCloudSave() { Screens::Show("PopupCloudSave", {.Source = "settings"}); }

void PopupSettings::CloudSaveConnectClicked() { PlatformServiceAccount::LinkCloudSave({}, {}, true); }

void PopupSettings::CloudSaveLogoutClicked() {
  // Unlinked before the save, so that the save is made with the account already let go.
  // RefreshAccount notices through IsCloudSaveLinked.
  PlatformServiceAccount::Unlink();
  SaveRequests::SaveLocally();
}

void PopupSettings::ServerClicked() { Screens::Show("PopupServer"); }

void PopupSettings::VIPStatusBtn() { Screens::Show("PopupVIPStatus", {.Source = "settings"}); }

// The source names the place of the tap for analytics and has no influence on what opens.
void PopupSettings::SupportClicked(std::string_view source) {
  AnalyticsManager::Send("support_click", {{"source", std::string(source)}});
  ZendeskManager::OpenSupport();
}

void PopupSettings::ViewFAQ() { ZendeskManager::OpenHelpCenter(); }

// Does not check the address itself: Refresh hides the button while the configuration has none.
void PopupSettings::ViewPrivacyPolicy() {
  Platform::Current().device().OpenWebAddress(defaultSettings().PrivacyPolicyUrl);
}

void PopupSettings::ViewConsent() { GoogleMobileAdsConsentController::ShowConsentPopup(); }

void PopupSettings::ViewNews() { NewsManager::Instance()->ShowNews(); }

void PopupSettings::ViewMessages() { Screens::Show("PopupMessages"); }

void PopupSettings::FacebookConnected() { Say("fb-linked", "Facebook Connected!"); }

void PopupSettings::FacebookFailed() { Say("fb-failed", "Failed to login to Facebook, please try again"); }

// Closes the language list left open by an earlier visit, then pairs each drawing method with its
// triggers. Events and plain functions whose value is watched can stand in the same list.
void PopupSettings::OnBeforeShow() {
  _languageSelectRoot->SetActive(false);
  // Kept apart from Refresh on purpose of timing: a toggle flipped while the label confirms a copy
  // would otherwise bring the id back early.
  KeepFresh([this] { ShowPlayerId(); }, {});
  // Being signed in is watched beside the link, since the name can arrive later than the link
  // does.
  KeepFresh([this] { RefreshAccount(); },
            {PlatformServiceAccount::IsCloudSaveLinked, PlatformServiceAccount::IsLoggedIn});
  // His passport, on top of this, is where he changes them.
  KeepFresh(
      [this] {
        _avatar->SetSprite(AvatarSetting::PictureOf(gameState()->Account->GetCurrentAvatarKey()));
        PlayerName::Show(*_playerNameLabel, gameState()->Account->PlayerName);
      },
      {GameEvents::OnPopupStateChanged});
  // Whatever Refresh draws from changing state needs its trigger in this list. An option that is
  // missing here would show its old value until some other trigger happens to fire.
  KeepFresh([this] { Refresh(); },
            {GameEvents::OnQualitySettingChanged, GameEvents::OnVIPSubscriptionChanged,
             [] { return gameState()->Account->Options->MuteMusic; },
             [] { return gameState()->Account->Options->MuteSfx; },
             [] { return gameState()->Account->Options->SilenceNotifications; },
             [] { return gameState()->Account->Options->AllowVibrations; }, Consent::OnChanged,
             ZendeskManager::HasUnreadTickets, [this] { return _languageSelectRoot->IsActive(); }});
}

// Ties the names used by the scene to members and handlers, after those of the base popup. The
// drawing methods use these references without testing them for null, so the widgets they touch
// must be bound before the popup is shown.
void PopupSettings::Fields(FieldList& f) {
  Popup::Fields(f);
  f("MusicToggle", _musicToggle);
  f("SfxToggle", _sfxToggle);
  f("NotificationsToggle", _notificationsToggle);
  f("NotificationsLabel", _notificationsLabel);
  f("NotificationsRow", _notificationsRow);
  f("VibrationsToggle", _vibrationsToggle);
  f("VibrationsRow", _vibrationsRow);
  f("ReportsToggle", _reportsToggle);
  f("ReportsRow", _reportsRow);
  f("CloudSaveRow", _cloudSaveRow);
  f("CloudSaveStateToggle", _cloudSaveStateToggle);
  f("NameLabel", _nameLabel);
  f("QualityLabel", _qualityLabel);
  f("LanguageIcon", _languageIcon);
  f("LanguageLabel", _languageLabel);
  f("LanguageRow", _languageRow);
  f("LanguageSelectRoot", _languageSelectRoot);
  f("LanguageButtons", _languageButtons);
  f("Avatar", _avatar);
  f("PlayerIdLabel", _playerIdLabel);
  f("PlayerNameLabel", _playerNameLabel);
  f("BuildIdLabel", _buildIdLabel);
  f("VIPStatusBtnRoot", _vipStatusBtnRoot);
  f("TicketBadgeRoot", _ticketBadgeRoot);
  f("SupportButton", _supportButton);
  f("FaqButton", _faqButton);
  f("PrivacyButton", _privacyButton);
  f("ConsentButton", _consentButton);
  f("NewsButton", _newsButton);
  f("AlertMessageBtnRoot", _alertMessageBtnRoot);
  f("SocialButtons", _socialButtons);
  // Handlers are found by these strings, so renaming a method here does not rename what a button
  // calls. SetLanguage and SupportClicked also expect a text from the button that calls them.
  f("ToggleMusic", &PopupSettings::ToggleMusic);
  f("ToggleSfx", &PopupSettings::ToggleSfx);
  f("ToggleNotifications", &PopupSettings::ToggleNotifications);
  f("ToggleVibrations", &PopupSettings::ToggleVibrations);
  f("ToggleReports", &PopupSettings::ToggleReports);
  f("ToggleQuality", &PopupSettings::ToggleQuality);
  f("ViewLanguages", &PopupSettings::ViewLanguages);
  f("CloseLanguages", &PopupSettings::CloseLanguages);
  f("SetLanguage", &PopupSettings::SetLanguage);
  f("PlayerIDTapped", &PopupSettings::PlayerIDTapped);
  f("ProfileClicked", &PopupSettings::ProfileClicked);
  f("LoadCloudSave", &PopupSettings::LoadCloudSave);
  f("CloudSaveConnectClicked", &PopupSettings::CloudSaveConnectClicked);
  f("CloudSaveLogoutClicked", &PopupSettings::CloudSaveLogoutClicked);
  f("ServerClicked", &PopupSettings::ServerClicked);
  f("VIPStatusBtn", &PopupSettings::VIPStatusBtn);
  f("SupportClicked", &PopupSettings::SupportClicked);
  f("ViewFAQ", &PopupSettings::ViewFAQ);
  f("ViewPrivacyPolicy", &PopupSettings::ViewPrivacyPolicy);
  f("ViewConsent", &PopupSettings::ViewConsent);
  f("ViewNews", &PopupSettings::ViewNews);
  f("ViewMessages", &PopupSettings::ViewMessages);
}

// Draws everything but the account, the id and the avatar with its name. It reads state and
// changes none, so it may run any number of times and for any of its triggers.
void PopupSettings::Refresh() {
  const OptionsState& options = *gameState()->Account->Options;
  // Set without notifying, because a notification would reach the toggle's handler and flip the
  // option that is being drawn. The mute and silence options are stored the other way round from
  // what the toggle shows: MuteMusic false means on.
  _musicToggle->SetOnWithoutNotifying(!options.MuteMusic);
  _sfxToggle->SetOnWithoutNotifying(!options.MuteSfx);
  _notificationsToggle->SetOnWithoutNotifying(!options.SilenceNotifications);
  // The label promises no more than the platform keeps: where reminders end with the game, it says
  // so.
  _notificationsLabel->SetText(
      NotificationManager::OutlastGame()
          ? Lookup("settings-reminders", "Reminders")
          : Lookup("settings-reminders-playing", "Reminders while the game is open"));
  _notificationsRow->SetActive(NotificationManager::IsOffered());
  _vibrationsToggle->SetOnWithoutNotifying(options.AllowVibrations);
  _vibrationsRow->SetActive(Platform::Current().device().CanVibrate());
  _reportsToggle->SetOnWithoutNotifying(Consent::HasChosenToTell());
  _reportsRow->SetActive(Consent::IsChoice());
  _qualityLabel->SetText(QualityName());

  // Whose language is none of the six reads English.
  const std::string selected = Language::SelectedLanguage();
  // Flag, label and current mark below all use this one value, so they agree. A selected language
  // without a translation gives the English flag, the English name and the mark on the English
  // button.
  const std::string language = IsTranslated(selected) ? selected : "English";
  _languageIcon->SetSprite(AssetManager::FindSprite("Flag-" + language));
  _languageLabel->SetText(OwnName(language));
  // The object's name is the key for everything here: whether the button shows, what it says and
  // whether it is marked. A button whose name differs from the language's key would therefore be
  // hidden as untranslated.
  for (const Ref<Button>& button : _languageButtons) {
    button->Object().SetActive(IsTranslated(button->Object().Name()));
    // Looks among all objects, as the list is usually closed while this runs and the marks of
    // other languages are switched off by this very loop.
    FindBelow<Label>(button->Object(), Among::All)->SetText(OwnName(button->Object().Name()));
    FindNamed(button->Object(), "Current", Among::All)->SetActive(button->Object().Name() == language);
  }
  // One language leaves no choice.
  _languageRow->SetActive(std::ranges::count_if(LanguageCodes, IsTranslated, &LanguageCode::Name) > 1);

  _buildIdLabel->SetText(Strings::Format(
      Language::Lookup("settings-build", "Build: {0}   Config: {1}"),
      {std::string(BuildInfoManager::VersionString()), GameConfigData::CurrentData()->Settings.SettingID}));
  // Needs both a running subscription and a build that has the screen, or the button would lead
  // nowhere.
  _vipStatusBtnRoot->SetActive(VIPManager::IsVipUser() && Screens::Exists("PopupVIPStatus"));
  _ticketBadgeRoot->SetActive(ZendeskManager::HasUnreadTickets());
  _supportButton->SetActive(ZendeskManager::HasSupport());
  _faqButton->SetActive(ZendeskManager::HasHelpCenter());
  _privacyButton->SetActive(!defaultSettings().PrivacyPolicyUrl.empty());
  // The region may be unknown yet. That counts as outside, so the button stays hidden until a
  // later Refresh finds an answer.
  _consentButton->SetActive(GoogleMobileAdsConsentController::IsInGDPRRegion().value_or(false));
  _newsButton->SetActive(NewsManager::HasNews());
  // The list of languages leaves that corner uncovered.
  _alertMessageBtnRoot->SetActive(TestGroupManager::IsInGroup("messages") &&
                                  !_languageSelectRoot->IsActive());
  // These buttons decide for themselves whether they show and pay, and are redrawn along with the
  // rest of the popup.
  for (const Ref<SocialPageButton>& button : _socialButtons) button->Refresh();
}

// Shows the row where the platform names a game service; an empty name for its toggle means there
// is none.
void PopupSettings::RefreshAccount() {
  _cloudSaveRow->SetActive(!PlatformServiceAccount::ServiceToggleString().empty());
  const bool isLinked = PlatformServiceAccount::IsCloudSaveLinked();
  _cloudSaveStateToggle->Show(isLinked ? "Connected" : "NotConnected");
  // An unlinked account gives an empty name as well, so both cases end in the neutral "Game
  // account" and no old name stays on the label.
  const std::string name = isLinked ? PlatformServiceAccount::UserName() : "";
  // The service knows none before it has signed him in.
  name.empty() ? _nameLabel->SetText(Lookup("settings-account", "Game account"))
               : PlayerName::Show(*_nameLabel, name);
}

// Restores text and colour together, since PlayerIDTapped changes both. Running it on opening also
// clears a confirmation left from the last time.
void PopupSettings::ShowPlayerId() {
  _playerIdLabel->SetText(
      Strings::Format(Language::Lookup("settings-player-id", "ID: {0}"), {gameState()->Account->PlayerID()}));
  _playerIdLabel->SetColor(IdColor);
}

}  // namespace Tovra
