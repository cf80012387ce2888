#pragma once

#include <string>
#include <vector>

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class Toggle;
}

namespace Tovra {

class SocialPageButton;
class TransformToggle;

// What the player can set, who he is, and the ways to help. It offers only what there is.
class PopupSettings final : public BasePopup<PopupSettings> {
 public:
  void ToggleMusic();
  void ToggleSfx();
  void ToggleNotifications();
  void ToggleVibrations();
  void ToggleReports();
  void ToggleQuality();

  void ViewLanguages();
  void CloseLanguages();
  void SetLanguage(std::string_view language);

  void PlayerIDTapped();
  void ProfileClicked();
  void LoadCloudSave();
  // With the platform's game service. Where there is none, no button leads here.
  void CloudSaveConnectClicked();
  void CloudSaveLogoutClicked();
  void ServerClicked();
  void VIPStatusBtn();
  void SupportClicked(std::string_view source);
  void ViewFAQ();
  void ViewPrivacyPolicy();
  void ViewConsent();
  void ViewNews();
  void ViewMessages();
  // For a platform that signs players in to that network.
  static void FacebookConnected();
  static void FacebookFailed();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();
  void RefreshAccount();
  void ShowPlayerId();

  Engine::Ref<Engine::Toggle> _musicToggle, _sfxToggle, _notificationsToggle, _vibrationsToggle,
      _reportsToggle;
  Engine::Ref<Engine::Image> _avatar, _languageIcon;
  Engine::Ref<Engine::Label> _notificationsLabel, _qualityLabel, _languageLabel, _playerIdLabel,
      _playerNameLabel, _buildIdLabel;
  Engine::Ref<Engine::SceneObject> _notificationsRow, _vibrationsRow, _reportsRow, _cloudSaveRow;
  Engine::Ref<TransformToggle> _cloudSaveStateToggle;
  Engine::Ref<Engine::Label> _nameLabel;
  Engine::Ref<Engine::SceneObject> _languageRow, _languageSelectRoot;
  // Each is named after its language.
  std::vector<Engine::Ref<Engine::Button>> _languageButtons;
  Engine::Ref<Engine::SceneObject> _ticketBadgeRoot, _vipStatusBtnRoot, _supportButton, _faqButton,
      _privacyButton, _consentButton, _newsButton, _alertMessageBtnRoot;
  std::vector<Engine::Ref<SocialPageButton>> _socialButtons;
  Engine::RoutineHandle _copiedTimer;
};

}  // namespace Tovra
