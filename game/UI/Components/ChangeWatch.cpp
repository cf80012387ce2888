#include "game/UI/Components/ChangeWatch.h"

#include "game/Core/BaseComponent.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/RateWatch.h"
#include "game/State/GameState.h"

namespace Tovra {

ChangeWatch::ChangeWatch() {
  // Anything shows words, and most of it pictures.
  GameEvents::OnLanguageChanged.Subscribe(_subscriptions, [this] { Mark(); });
  GameEvents::OnPictureArrived.Subscribe(_subscriptions, [this] { Mark(); });
}

void ChangeWatch::Follow(std::initializer_list<Change> changes) {
  for (const Change& change : changes) {
    if (change._subscribe) {
      change._subscribe(_subscriptions, _hasChanged);
    } else {
      _values.push_back(change._isNew);
    }
  }
}

bool ChangeWatch::HasChanged() {
  bool hasChanged = std::exchange(_hasChanged, false);
  // All of them, or one that has changed too would count again in the next frame.
  for (auto& isNew : _values) hasChanged |= isNew();
  return hasChanged;
}

std::uint64_t Follow::Rates() { return RateWatch::EditionWithFactors(); }

int Follow::Tokins() { return BaseComponent::gameState()->Tokins(); }

}  // namespace Tovra
