#pragma once

#include <optional>
#include <string>

#include "engine/Core/Event.h"
#include "engine/Platform/ScreenOrientation.h"

// Configuration, device, settings and account.
namespace Tovra::GameEvents {

extern Engine::Event<bool, const std::optional<std::string>&> OnFriendRemoved;
inline void Trigger_OnFriendRemoved(bool status, const std::optional<std::string>& error = {}) {
  OnFriendRemoved.Raise(status, error);
}

extern Engine::Event<> OnGameConfigReloaded;
inline void Trigger_GameConfigReloaded() { OnGameConfigReloaded.Raise(); }

extern Engine::Event<> OnPreloaderConfigComplete;
inline void Trigger_PreloaderConfigComplete() { OnPreloaderConfigComplete.Raise(); }

extern Engine::Event<Engine::ScreenOrientation> OnScreenOrientationChanged;
inline void Trigger_ScreenOrientationChanged(Engine::ScreenOrientation newOrientation) {
  OnScreenOrientationChanged.Raise(newOrientation);
}

extern Engine::Event<> OnQualitySettingChanged;
inline void Trigger_OnQualitySettingChanged() { OnQualitySettingChanged.Raise(); }

extern Engine::Event<> OnLanguageChanged;
inline void Trigger_LanguageChanged() { OnLanguageChanged.Raise(); }

// AssetManager finds a picture that was missing before.
extern Engine::Event<> OnPictureArrived;
inline void Trigger_PictureArrived() { OnPictureArrived.Raise(); }

// Another saved game lies in place of the one that was played.
extern Engine::Event<> OnSavedGameReplaced;
inline void Trigger_SavedGameReplaced() { OnSavedGameReplaced.Raise(); }

}  // namespace Tovra::GameEvents
