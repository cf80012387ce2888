#include "game/UI/Popup/LateScreens.h"

#include <algorithm>
#include <utility>

#include "engine/Layouts/LayoutBuilder.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

using Engine::LayoutBuilder;

const Engine::ComponentRegistration<LateScreens> RegisteredLateScreens;

// A count and not a time, so that all machines build the same in the same frame.
constexpr int ElementsPerFrame = 100;

std::unique_ptr<LayoutBuilder> Begin(const std::string& name) {
  return std::make_unique<LayoutBuilder>("Screens/" + name);
}

}  // namespace

LateScreens::LateScreens() = default;

LateScreens::~LateScreens() = default;

bool LateScreens::IsAwaited(std::string_view name) const { return std::ranges::count(Names, name) > 0; }

void LateScreens::Build(std::string_view name) {
  const auto found = std::ranges::find(Names, name);
  if (found == Names.end()) return;
  const bool isBegun = found == Names.begin() && _builder;
  const std::unique_ptr<LayoutBuilder> builder = isBegun ? std::move(_builder) : Begin(*found);
  // Before the screen awakes, which may ask for others.
  Names.erase(found);
  Object().Adopt(builder->Finish());
}

void LateScreens::BuildAll() {
  while (!Names.empty()) Build(Names.front());
}

void LateScreens::Step() {
  if (Names.empty()) return SetEnabled(false);
  if (!_builder) _builder = Begin(Names.front());
  _builder->Advance(ElementsPerFrame);
  if (_builder->IsDone()) Build(Names.front());
}

void LateScreens::Fields(Engine::FieldList& f) { f("Names", Names); }

}  // namespace Tovra
