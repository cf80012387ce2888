#pragma once

#include <string>
#include <string_view>

#include "engine/Scene/Component.h"

namespace Tovra {

// Shows one child of its object, by name.
class TransformToggle final : public Engine::Component {
 public:
  // Empty, and none, while nothing was shown or the last name was not found.
  const std::string& ActiveContentName() const;
  Engine::Ref<Engine::SceneObject> ActiveContentTransform() const { return _activeContent; }

  // Of two children with the name, the later. A name that no child has is warned of.
  void Show(std::string_view name, bool hideOthers = true);
  void ShowStartsWith(std::string_view prefix, bool hideOthers = true);

  void Created() override;
  void Started() override;
  void Fields(Engine::FieldList& f);

  // Neither undoes a Show that came before the object was first active.
  std::string DefaultContentName;
  bool HideAllOnAwake = false;

 private:
  Engine::Ref<Engine::SceneObject> _activeContent;
  bool _wasAsked = false;
};

}  // namespace Tovra
