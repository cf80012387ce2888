#pragma once

#include "engine/Core/Event.h"
#include "game/UI/Widgets/WidgetWithViews.h"

namespace Tovra {

enum class EAdButtonViewIdentifier { AVAILABLE, LOADING, ERROR, VIP, FREE };
constexpr auto EnumNames(EAdButtonViewIdentifier) { return "AVAILABLE, LOADING, ERROR, VIP, FREE"; }

class IAdButtonModel {
 public:
  virtual ~IAdButtonModel() = default;
  virtual EAdButtonViewIdentifier GetViewIdentifier() const = 0;
};

// The state of the rewarded videos at the moment of asking.
class AdButtonModel final : public IAdButtonModel {
 public:
  EAdButtonViewIdentifier GetViewIdentifier() const override;
};

class IAdButtonEventListener {
 public:
  // From every view: the listener decides what a click means in that state.
  virtual void OnAdButtonClicked(IAdButtonModel& model) = 0;

 protected:
  ~IAdButtonEventListener() = default;
};

// One look of an AdButton.
class BaseAdButtonView
    : public BaseWidgetView<EAdButtonViewIdentifier, IAdButtonModel, IAdButtonEventListener> {
 public:
  void Fields(Engine::FieldList& f);

 private:
  void SubscribeToEventsInternal() override;
  void UnsubscribeToEventsInternal() override { _click = {}; }
  void OnButtonClicked();

  Engine::Ref<Engine::Button> _button;
  Engine::Subscription _click;
};

// Offers a rewarded video. No event tells of the videos' state, so its owner refreshes it instantly in every
// frame.
class AdButton final : public WidgetWithViews<EAdButtonViewIdentifier, BaseAdButtonView, IAdButtonModel,
                                              IAdButtonEventListener> {
  EAdButtonViewIdentifier GetViewIdentifier() const override { return Model()->GetViewIdentifier(); }
};

}  // namespace Tovra
