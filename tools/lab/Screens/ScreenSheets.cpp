#include "tools/lab/Screens/ScreenSheets.h"

#include <algorithm>
#include <cstdio>
#include <set>
#include <stdexcept>

#include "bench/samples/PlayedGame.h"
#include "engine/Core/Arguments.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/Picture.h"
#include "engine/Interface/Label.h"
#include "engine/Storage/Files.h"
#include "game/State/GameState.h"
#include "game/UI/Components/UISheetLabel.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/LateScreens.h"
#include "game/UI/Popup/PopupController.h"
#include "tools/lab/Paste.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// 4:3, 16:9 and 20:9, at half their size.
constexpr int Height = 540;
constexpr int Widths[] = {720, 960, 1200};
constexpr int SheetWidth = Widths[0] + Widths[1] + Widths[2];
constexpr std::size_t SamplesPerSheet = 2;
// In units, for the tails of letters.
constexpr float Leeway = 6;

std::string_view ClassOf(const ScreenSample& sample) {
  return std::string_view(sample.Name).substr(0, sample.Name.find(' '));
}

std::vector<ScreenSample> SamplesMatching(std::string_view feature, std::string_view filter) {
  std::vector<ScreenSample> samples(ScreenSamples().begin(), ScreenSamples().end());
  LateScreens::Instance()->BuildAll();
  for (const Ref<Popup>& popup : FindAllBelow<Popup>(PopupController::Instance()->Object())) {
    const std::string name = popup->Class().Name;
    if (std::ranges::count(samples, name, ClassOf) == 0)
      samples.push_back({name, [name](bool) { Screens::Show(name); }});
  }
  std::erase_if(samples, [&](const ScreenSample& sample) {
    return !sample.Open || sample.Name.find(filter) == std::string::npos ||
           (!feature.empty() && sample.Feature != feature);
  });
  std::ranges::sort(samples, {}, &ScreenSample::Name);
  return samples;
}

// As a wordy language would: by half, and by a long word at least.
void LengthenFixedTexts(SceneObject& screen) {
  for (const Ref<UISheetLabel>& fixed : FindAllBelow<UISheetLabel>(screen)) {
    const Ref<Label> label = FindOn<Label>(fixed->Object());
    if (!label || fixed->LabelKey.empty()) continue;
    std::string text = label->Text();
    for (const std::size_t length = text.size() * 3 / 2; text.size() < length;) text += " übermäßig";
    label->SetText(text);
  }
}

bool Holds(const Rect& outer, const Rect& inner, float leeway) {
  return outer.Inset({-leeway, -leeway, -leeway, -leeway}).Intersection(inner) == inner;
}

void FindFaults(const Popup& popup, std::set<std::string>& faults) {
  for (const Ref<Label>& label : FindAllBelow<Label>(popup.Object())) {
    const Rect& area = label->transform().Area();
    if (label->Text().empty() || area.IsEmpty() || Holds(area, label->Bounds(), Leeway)) continue;
    faults.insert(label->Object().Path() + ": the text leaves its place");
  }
  const Rect pixels = Platform::Current().SafeArea();
  const Rect safeArea{View::PixelToWorld(pixels.Min), View::PixelToWorld(pixels.Max)};
  if (popup.Frame() && !Holds(safeArea, popup.Frame()->transform().WorldBounds(), 1)) {
    faults.insert(popup.Object().Path() + ": the frame leaves the safe area");
  }
}

// Opens samples in a game of its own, and notes what is wrong with them.
struct Studio {
  void DrawRow(const ScreenSample& sample, bool withLongestTexts, Picture& sheet, int top) {
    const std::string home = BaseComponent::gameState()->CurrentLocationId;
    sample.Open(withLongestTexts);
    played.game.RunFor(1);
    const Ref<Popup> popup = PopupController::Instance()->Find(ClassOf(sample));
    if (!popup || !popup->IsVisible()) {
      Faults.insert(sample.Name + " does not open; it needs a sample");
      return;
    }
    if (withLongestTexts) LengthenFixedTexts(popup->Object());
    for (int left = 0; const int width : Widths) {
      played.platform.SetScreenSize({width, Height});
      played.game.RunFor(0.1);
      FindFaults(*popup, Faults);
      Paste(played.game.Capture(), sheet, std::exchange(left, left + width), top);
    }
    Screens::HideAll();
    if (BaseComponent::gameState()->CurrentLocationId != home) played.TravelTo(home);
    played.game.RunFor(1);
  }

  ::Bench::PlayedGame played{{Widths[1], Height}};
  std::set<std::string> Faults;
};

}  // namespace

void ShootScreens(Arguments& arguments, std::string_view feature) {
  const std::string filter = arguments.TakeText("--only").value_or("");
  const Edges insets = arguments.TakeEdges("--safe-area").value_or(Edges{});
  const std::filesystem::path file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();

  Studio studio;
  studio.played.platform.SetSafeAreaInsets(insets);
  const std::vector<ScreenSample> samples = SamplesMatching(feature, filter);
  if (samples.empty()) throw std::invalid_argument("there is no such screen");

  for (std::size_t first = 0; first < samples.size(); first += SamplesPerSheet) {
    const auto part = std::span(samples).subspan(first, std::min(SamplesPerSheet, samples.size() - first));
    std::filesystem::path path = file;
    path.replace_filename(file.stem().string() + '-' + std::to_string(first / SamplesPerSheet + 1) + ".png");
    Picture sheet({SheetWidth, 2 * Height * static_cast<int>(part.size())});
    for (int row = 0; const ScreenSample& sample : part) {
      for (const bool withLongestTexts : {false, true})
        studio.DrawRow(sample, withLongestTexts, sheet, Height * row++);
      std::printf("%s: %s\n", path.c_str(), sample.Name.c_str());
    }
    Files::Write(path, sheet.ToPng());
  }

  for (const std::string& fault : studio.Faults) std::printf("%s\n", fault.c_str());
  if (!studio.Faults.empty()) throw std::runtime_error("some screens do not hold what they show");
}

}  // namespace Tools::Lab
