/*
 * Fills a popup with an offer, reports that it was viewed, and opens the offer's web page when its
 * button is pressed. Open turns a trigger's name into content and hands both to Show, which stores
 * them before it calls the base popup's Show. OnBeforeShow and the click handler then read the
 * stored content. One timestamp, taken in Show, goes into both the view and the click report.
 */
#include "game/UI/Popup/MegaRewards/PopupMegaRewards.h"

#include <utility>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupMegaRewards> RegisteredPopupMegaRewards;

constexpr std::string_view Music = "Crate-Open-Music";

}  // namespace

void PopupMegaRewards::Open(const ScreenRequest& request) {
  // A key that names no trigger opens nothing.
  if (const auto type = Engine::ParseEnum<EMegaRewardTriggerTypes>(request.Key))
    Show(*type, MegaRewardManager::GetMegaRewardContentForTrigger(*type));
}

void PopupMegaRewards::Show(EMegaRewardTriggerTypes type, std::shared_ptr<const MegaRewardContent> content) {
  // An offer already on view is left as it is, so its click is still reported with the trigger and
  // time it was shown with.
  if (!content || IsVisible()) return;
  _triggerType = type;
  _showTimestamp = TimeManager::Time();
  _rewardContent = std::move(content);
  MegaRewardManager::SendViewAnalytic(*_rewardContent, _triggerType, _showTimestamp);
  Show();
}

void PopupMegaRewards::OnBeforeShow() {
  _titleLabel->SetText(_rewardContent->Title);
  _descriptionLabel->SetText(_rewardContent->Description);
  _disclaimerLabel->SetText(_rewardContent->Disclaimer);
  _buttonLabel->SetText(_rewardContent->ButtonText);
  // An offer without a logo of its own gets the stars.
  _logoImage->SetSprite(_rewardContent->Logo ? &_rewardContent->Logo->sprite()
                                             : AssetManager::FindSprite("Prompt-Stars"));
  _logoBackgroundImage->SetColor(_rewardContent->LogoBackgroundColor);
  if (SoundManager::Instance()) SoundManager::Instance()->BeginInterlude(Music);
}

void PopupMegaRewards::OnHide() {
  // Ends the interlude that OnBeforeShow began, so both must name the same music.
  if (SoundManager::Instance()) SoundManager::Instance()->EndInterlude(Music);
}

void PopupMegaRewards::PlaySound(std::string_view sound) { SoundManager::Play(sound); }

void PopupMegaRewards::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("DescriptionLabel", _descriptionLabel);
  f("DisclaimerLabel", _disclaimerLabel);
  f("ButtonLabel", _buttonLabel);
  f("LogoImage", _logoImage);
  f("LogoBackgroundImage", _logoBackgroundImage);
  f("PlaySound", &PopupMegaRewards::PlaySound);
  f("OnMegaRewardContentWidgetClicked", &PopupMegaRewards::OnMegaRewardContentWidgetClicked);
}

void PopupMegaRewards::OnMegaRewardContentWidgetClicked() {
  // Nothing here hides the popup, so a second press sends a second report with the same timestamp.
  MegaRewardManager::SendClickAnalytic(*_rewardContent, _triggerType, _showTimestamp);
  Engine::Platform::Current().device().OpenWebAddress(_rewardContent->ButtonUrl);
}

}  // namespace Tovra
