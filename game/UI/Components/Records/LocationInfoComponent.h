#pragma once

#include <string>
#include <vector>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The picture and the name of a location, with a star for each renovation that it offers.
class LocationInfoComponent final : public BaseComponent {
 public:
  const Engine::Ptr<LocationGameSettings>& LocationSettings() const;

  void Refresh();
  void UpdatePrestigeStars();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // Empty for the current one.
  std::string LocationId;

 private:
  Engine::Ref<UILabel> _nameLabel;
  Engine::Ref<UILabel> _nameLabelEvent;
  Engine::Ref<Engine::Image> _iconImage;
  Engine::Ref<Engine::SpriteRenderer> _iconSpriteRenderer;
  // The second child of each is the filled star.
  std::vector<Engine::Ref<Engine::SceneObject>> _stars;
  Engine::Ptr<LocationGameSettings> _shown;
};

}  // namespace Tovra
