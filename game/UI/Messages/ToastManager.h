#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Math/Color.h"
#include "game/Core/Singleton.h"

namespace Tovra {

class PoolManager;
class Toast;

// Slides small cards with news into a row at the edge of the screen, one a frame.
class ToastManager final : public Singleton<ToastManager> {
 public:
  bool IsToastActiveOrPending() const { return !_toastToCreate.empty() || !_activeToastObjects.empty(); }

  // Without an icon it shows the default one. The message may hold label tokens.
  void CreateToast(const Engine::Sprite* icon, std::string_view message,
                   std::optional<Engine::Color> iconColor = {});
  // For a toast whose time is over.
  void RestoreToastObject(Toast& toast);

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<PoolManager> poolManager;
  const Engine::Sprite* DefaultIcon = nullptr;

 private:
  struct ToastData {
    const Engine::Sprite* Icon = nullptr;
    Engine::Color IconColor;
    std::string Message;
  };

  Engine::Ref<Toast> TakeToast();
  void LineUp();

  std::deque<ToastData> _toastToCreate;
  // The oldest first.
  std::vector<Engine::Ref<Toast>> _activeToastObjects;
};

}  // namespace Tovra
