#include "game/UI/Components/Freshness.h"

#include "game/Core/Events/AppEvents.h"

namespace Tovra {

void Freshness::Keep(std::function<void()> draw, std::initializer_list<Change> changes) {
  const auto part = std::make_shared<Part>();
  part->Draw = std::move(draw);
  part->Changes.Follow(changes);
  // For names, prices and amounts. What else watches changes, such as the camera, need not move.
  part->Changes.Follow({GameEvents::OnGameConfigReloaded});
  part->Changes.HasChanged();
  _parts.push_back(part);
  part->Draw();
}

void Freshness::Invalidate() {
  for (const auto& part : _parts) part->Changes.Mark();
}

void Freshness::Step() {
  for (std::size_t index = 0; index < _parts.size(); index++) {
    const std::shared_ptr<Part> part = _parts[index];
    if (part->Changes.HasChanged()) part->Draw();
  }
}

}  // namespace Tovra
