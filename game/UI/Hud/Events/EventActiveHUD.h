#pragma once

#include <string>

#include "game/Setting/Forward.h"
#include "game/Setting/Language.h"
#include "game/UI/Components/Freshness.h"

namespace Tovra {

// The way to whatever live events have for the player. Its light calls him to an event, or counts what he has
// won in one that is over.
class EventActiveHUD final : public FreshComponent {
 public:
  bool IsVisible() const;

  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  bool ShowWithPendingRewards = true;

 private:
  enum class Light { None, Blinking, Count };

  void Refresh();
  // These three tell whether there is anything to show.
  bool ShowEvent();
  bool ShowJoined(const EventState& event);
  bool Show(const EventSetting* event, const std::string& time, Light light, int count = 0,
            const std::string& title = Language::Lookup("event", "Event"));

  // An event of the player's is missing from the configuration.
  bool _isEventSettingMissing = false;
  Engine::Ref<Engine::SceneObject> _root, _light, _countRoot;
  Engine::Ref<Engine::Label> _titleLabel, _timerLabel, _countLabel;
  Engine::Ref<Engine::Image> _icon;
};

}  // namespace Tovra
