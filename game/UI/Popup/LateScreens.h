#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/Singleton.h"

namespace Engine {
class LayoutBuilder;
}

namespace Tovra {

// Builds the screens that the scene does not wait for: a part in each frame after it, and one that is asked
// for at once. They join its object.
class LateScreens final : public Singleton<LateScreens> {
 public:
  LateScreens();
  ~LateScreens() override;

  bool IsAwaited(std::string_view name) const;
  // Leaves alone one that is built, or none of these.
  void Build(std::string_view name);
  void BuildAll();

  void Step() override;
  void Fields(Engine::FieldList& f);

  // Each names a class and its layout, and goes when it is built.
  std::vector<std::string> Names;

 private:
  // Of the first name.
  std::unique_ptr<Engine::LayoutBuilder> _builder;
};

}  // namespace Tovra
