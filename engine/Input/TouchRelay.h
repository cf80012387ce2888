#pragma once

#include "engine/Scene/Component.h"

namespace Engine {

// Lets a control elsewhere in the tree handle the touches that meet this object. The control sets it up.
class TouchRelay final : public Component {
 public:
  Ref<Component> Control;
};

}  // namespace Engine
