#include "tools/lab/Screens/ScreenSheets.h"

#include <algorithm>
#include <cstdio>
#include <set>
#include <stdexcept>

#include "bench/samples/PlayedGame.h"
#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Interface/Label.h"
#include "engine/Storage/Files.h"
#include "game/Managers/Events/EventManager.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Text/UISheetLabel.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Widgets/ListRoot.h"
#include "tools/lab/Paste.h"
#include "tools/lab/Screens/SampleAnswers.h"
#include "tools/lab/Screens/ScreenFaults.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/TakeLanguage.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// 4:3, 16:9 and 20:9, at half their size.
constexpr int Height = 540;
constexpr int Widths[] = {720, 960, 1200};
constexpr int SheetWidth = Widths[0] + Widths[1] + Widths[2];
constexpr int PhoneWidth = Widths[2];
constexpr std::size_t SamplesPerSheet = 2;
// What they hold is as many as the game has, whatever the player does: the days of a calendar, the goals of
// an event, the towns of a map, the managers for a room, the players of a tournament, whose free seats have
// rivals. The bag fills its rows with empty places.
constexpr std::string_view ListsOfFixedLength[] = {"DailyRewardsList",
                                                   "GoalRewardWidgetListController",
                                                   "InventoryList",
                                                   "MapCountryWidgetListController",
                                                   "MapLocationWidgetListController",
                                                   "PopupEventPremiumRewardList",
                                                   "PopupEventRewardsCashGoalList",
                                                   "PopupEventRewardsList",
                                                   "PopupManagersList",
                                                   "PowerStationGeneratorWidgetListController",
                                                   "PowerStationLocationProgressionWidgetListController",
                                                   "PowerStationMilestoneWidgetListController",
                                                   "RenovationStars",
                                                   "TournamentBoardList",
                                                   "TournamentGoalList",
                                                   "TournamentRewardsList"};

std::vector<ScreenSample> SamplesMatching(std::string_view feature, std::string_view filter,
                                          bool ownsNothing) {
  std::vector<ScreenSample> samples = ownsNothing ? ScreensOfNewcomers() : ScreenSamples();
  std::erase_if(samples, [&](const ScreenSample& sample) {
    return sample.Name.find(filter) == std::string::npos || (!feature.empty() && sample.Feature != feature);
  });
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

// Opens samples in a game of its own, and notes what is wrong with them.
struct Studio {
  // A translation shows as it is; English stands in for a language with longer words.
  Studio(bool hasCamera, bool isTranslated, bool isOnPhone)
      : _hasCamera(hasCamera),
        _isOnPhone(isOnPhone),
        _lengthensTexts(!isTranslated && !MarkedLanguage::IsSpoken) {
    played.server.Network.Server = [real = played.server.Network.Server](const HttpRequest& request) {
      const auto answer = std::ranges::find_if(
          SampleAnswers, [&request](const auto& entry) { return request.Url.ends_with(entry.first); });
      return answer == SampleAnswers.end()
                 ? real(request)
                 : HttpResponse{.Status = 200, .Body = R"({"data":)" + answer->second + '}'};
    };
  }

  // With short and with the longest texts, and with one entry in each list that has had several.
  void Draw(const ScreenSample& sample, std::vector<Picture>& rows) {
    if (_isOnPhone) return static_cast<void>(DrawRow(sample, true, rows));
    std::set<const ListRoot*> seenShort;
    for (const bool withLongestTexts : {false, true}) {
      std::vector<Ref<ListRoot>> lists = DrawRow(sample, withLongestTexts, rows);
      std::erase_if(lists, [&](const Ref<ListRoot>& list) {
        return list->ItemCount() == 0 || !seenShort.insert(list.Get()).second || list->ItemCount() == 1 ||
               std::ranges::count(ListsOfFixedLength, list->Class().Name) > 0;
      });
      if (lists.empty()) continue;
      for (const Ref<ListRoot>& list : lists) list->MostItems = 1;
      DrawRow(sample, withLongestTexts, rows);
      // A travel may have ended one.
      for (const Ref<ListRoot>& list : lists) {
        if (list) list->MostItems = ListRoot::AllItems;
      }
    }
  }

  ::Bench::PlayedGame played{{Widths[1], Height}};
  ScreenFaults Faults;

 private:
  // Yields the lists that the screen has shown.
  std::vector<Ref<ListRoot>> DrawRow(const ScreenSample& sample, bool withLongestTexts,
                                     std::vector<Picture>& rows) {
    const std::string home = BaseComponent::gameState()->CurrentLocationId;
    sample.Open(withLongestTexts);
    played.game.RunFor(1);
    const Ref<Popup> popup = PopupController::Instance()->Find(sample.ScreenClass());
    if (!popup || !popup->IsVisible()) {
      Faults.Note(sample.Name + " does not open; it needs a sample");
      return {};
    }
    if (withLongestTexts && _lengthensTexts) LengthenFixedTexts(popup->Object());
    if (_hasCamera) rows.emplace_back(PixelSize{_isOnPhone ? PhoneWidth : SheetWidth, Height});
    for (int left = 0; const int width : Widths) {
      if (_isOnPhone && width != PhoneWidth) continue;
      played.platform.SetScreenSize({width, Height});
      played.game.RunFor(0.1);
      // The marks take room of their own.
      if (!MarkedLanguage::IsSpoken) Faults.LookFor(*popup);
      if (_hasCamera) Paste(played.game.Capture(), rows.back(), std::exchange(left, left + width), 0);
    }
    const std::vector<Ref<ListRoot>> lists = FindAllBelow<ListRoot>(popup->Object());
    Screens::HideAll();
    if (const std::string there = BaseComponent::gameState()->CurrentLocationId; there != home) {
      played.TravelTo(home);
      // Of two events at a time, the second would find its screens closed.
      if (EventManager::IsEventId(there)) EventManager::RemoveEventState(there);
    }
    played.game.RunFor(1);
    return lists;
  }

  bool _hasCamera;
  bool _isOnPhone;
  bool _lengthensTexts;
};

}  // namespace

void ShootScreens(Arguments& arguments, std::string_view feature) {
  const std::string filter = arguments.TakeText("--only").value_or("");
  const Edges insets = arguments.TakeEdges("--safe-area").value_or(Edges{});
  const bool isTranslated = TakeLanguage(arguments);
  // Only the longest texts, and for insets that no tablet has.
  const bool isOnPhone = arguments.TakeFlag("--phone");
  const bool ownsNothing = arguments.TakeFlag("--owns-nothing");
  const bool draws = !arguments.IsEmpty();
  const std::filesystem::path file = draws ? arguments.TakeWord("picture file") : "";
  arguments.ExpectEnd();

  Studio studio(draws, isTranslated, isOnPhone);
  studio.played.platform.SetSafeAreaInsets(insets);
  const std::vector<ScreenSample> samples = SamplesMatching(feature, filter, ownsNothing);
  if (samples.empty()) throw std::invalid_argument("there is no such screen");

  for (std::size_t first = 0; first < samples.size(); first += SamplesPerSheet) {
    std::filesystem::path path = file;
    path.replace_filename(file.stem().string() + '-' + std::to_string(first / SamplesPerSheet + 1) + ".png");
    std::vector<Picture> rows;
    for (std::size_t index = first; index < std::min(first + SamplesPerSheet, samples.size()); index++) {
      studio.Draw(samples[index], rows);
      if (draws) std::printf("%s: %s\n", path.c_str(), samples[index].Name.c_str());
    }
    if (rows.empty()) continue;
    Picture sheet({rows.front().Size().Width, Height * static_cast<int>(rows.size())});
    for (int top = 0; const Picture& row : rows) Paste(row, sheet, 0, std::exchange(top, top + Height));
    Files::Write(path, sheet.ToPng());
  }

  Session::ExpectNoErrors(studio.played);
  studio.Faults.Report();
}

}  // namespace Tools::Lab
