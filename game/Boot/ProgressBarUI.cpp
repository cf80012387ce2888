/*
 * Pulls the progress from a callback in every frame and shows it as the bar's fill and as a
 * percentage.
 */
#include "game/Boot/ProgressBarUI.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ProgressBarUI> RegisteredProgressBarUI;

}  // namespace

void ProgressBarUI::Step() {
  Fill->SetFillAmount(OnPrecentageUpdate ? OnPrecentageUpdate() : 0);
  // The cast cuts the fraction off: 0.999 still reads 99%.
  const int percent = static_cast<int>(Fill->FillAmount() * 100);
  _line.assign(PrgresBarTtext).append(" ").append(std::to_string(percent)).append("%");
  Text->SetText(_line);
}

void ProgressBarUI::Fields(Engine::FieldList& f) {
  f("Fill", Fill);
  f("Text", Text);
  f("PrgresBarTtext", PrgresBarTtext);
}

}  // namespace Tovra
