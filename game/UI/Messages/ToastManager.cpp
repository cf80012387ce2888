#include "game/UI/Messages/ToastManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Documents/LocalizationManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/UI/Messages/Toast.h"
#include "game/Util/PoolManager.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<ToastManager> RegisteredToastManager;

constexpr float LessonHeight = 170;

void ToastManager::CreateToast(const Sprite* icon, std::string_view message, std::optional<Color> iconColor) {
  if (message.empty()) {
    return Quelmar::Dev::LogWarning("ToastManager::CreateToast -- skipping, message is blank!");
  }
  std::string text = LocalizationManager::Instance() ? LocalizationManager::Instance()->Resolve(message)
                                                     : std::string(message);
  if (text.empty() || text.starts_with('!')) return;
  _toastToCreate.push_back({icon ? icon : DefaultIcon, iconColor.value_or(Color()), std::move(text)});
}

void ToastManager::RestoreToastObject(Toast& toast) {
  std::erase(_activeToastObjects, Ref<Toast>(toast));
  poolManager->Put(toast.Object());
}

void ToastManager::Step() {
  if (_toastToCreate.empty()) return;
  const Ref<Toast> toast = TakeToast();
  if (!toast) return;
  const ToastData data = std::move(_toastToCreate.front());
  _toastToCreate.pop_front();
  _activeToastObjects.push_back(toast);
  // What a lesson says stands at their usual height.
  poolManager->transform().SetAnchoredPosition({0, TutorialGates::IsAnyTutorialActive() ? -LessonHeight : 0});
  toast->Create(data.Message, data.Icon, data.IconColor);
  LineUp();
}

void ToastManager::Fields(FieldList& f) {
  f("poolManager", poolManager);
  f("defaultIcon", DefaultIcon);
}

// When all are on screen, the oldest makes way.
Ref<Toast> ToastManager::TakeToast() {
  if (const Ref<SceneObject> free = poolManager->Pull()) return FindOn<Toast>(*free);
  if (_activeToastObjects.empty()) return nullptr;
  const Ref<Toast> oldest = _activeToastObjects.front();
  _activeToastObjects.erase(_activeToastObjects.begin());
  return oldest;
}

void ToastManager::LineUp() {
  constexpr float Gap = 20;
  float x = -Gap;
  for (auto toast = _activeToastObjects.rbegin(); toast != _activeToastObjects.rend(); ++toast) {
    const Transform& card = (*toast)->transform();
    (*toast)->SlideTo(x);
    x -= card.Size().X * card.Scale().X + Gap;
  }
}

}  // namespace Tovra
