#include "engine/Layouts/Scenes.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Layouts/LayoutBuilder.h"
#include "engine/Scene/World.h"

namespace Engine {
namespace {

// A count and not a time, so that a load takes the same frames on every machine.
constexpr int AsyncElementsPerFrame = 1000;

}  // namespace

Scenes::Scenes(std::vector<std::string> names) : _names(std::move(names)) {}

Scenes::~Scenes() = default;

float Scenes::Progress() const { return _builder ? _builder->Progress() : 1; }

void Scenes::Load(int index) {
  if (index < 0 || index >= std::ssize(_names))
    throw std::out_of_range("there is no scene " + std::to_string(index));
  Begin(index, INT32_MAX);
}

void Scenes::LoadAsync(std::string_view name) {
  const auto found = std::ranges::find(_names, name);
  if (found == _names.end()) throw std::out_of_range("there is no scene " + std::string(name));
  Begin(static_cast<int>(found - _names.begin()), AsyncElementsPerFrame);
}

void Scenes::Advance() {
  if (!_builder) return;
  _builder->Advance(_elementsPerFrame);
  if (!_builder->IsDone()) return;

  std::unique_ptr<SceneObject> scene = std::exchange(_builder, nullptr)->Finish();
  const int index = _loadingIndex;
  World::Current().Root().ForEachChild([](SceneObject& root) {
    if (!root.SurvivesScenes()) root.Destroy();
  });
  _activeIndex = index;
  scene->ForEachChild([](SceneObject& root) { root.SetParent(nullptr); });
}

void Scenes::Begin(int index, int elementsPerFrame) {
  _builder = std::make_unique<LayoutBuilder>("Scenes/" + _names[index]);
  _loadingIndex = index;
  _elementsPerFrame = elementsPerFrame;
}

}  // namespace Engine
