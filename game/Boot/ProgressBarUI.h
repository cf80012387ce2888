#pragma once

#include <functional>
#include <string>

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// A bar with a percentage that asks for its progress in every frame.
class ProgressBarUI final : public Engine::Component {
 public:
  void SetOnProgressMethod(std::function<float()> progress) { OnPrecentageUpdate = std::move(progress); }
  void SetText(std::string text) { PrgresBarTtext = std::move(text); }

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Image> Fill;
  Engine::Ref<Engine::Label> Text;
  // Stands before the percentage.
  std::string PrgresBarTtext;
  // From 0 to 1. Without it the bar is empty.
  std::function<float()> OnPrecentageUpdate;

 private:
  std::string _line;
};

}  // namespace Tovra
