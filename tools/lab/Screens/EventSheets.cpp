/*
 * Plays each chosen event in a game of its own and draws its floor and its screens at three
 * widths. ShootEvents reads the arguments and walks the events; ShootEvent brings a game into a
 * fitting state, opens one screen after another and hands each view to Sheets. Sheets resizes the
 * window, looks for faults in the visible popups and, when it has a file, pastes the pictures into
 * rows. Faults gather across all events and are reported once, at the very end.
 */
#include "tools/lab/Screens/EventSheets.h"

#include <cstdio>
#include <stdexcept>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/LateScreens.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Paste.h"
#include "tools/lab/Screens/ScreenFaults.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// 4:3, 16:9 and 20:9, at half their size.
constexpr int SheetHeight = 540;
constexpr int SheetWidths[] = {720, 960, 1200};
constexpr int RowsPerSheet = 4;
// Five hours, in seconds: the player's time in the event when the pictures begin.
constexpr int SecondsJoined = 5 * 3600;
constexpr double Earned = 4e9;
// Of research, and as many gears.
constexpr int Points = 12;
constexpr std::string_view ScreensAfterEnd[] = {"PopupEventEnd", "PopupEventVaultEnd",
                                                "PopupVaultFinalOffer"};

bool IsAfterEnd(const std::string& screen) { return std::ranges::count(ScreensAfterEnd, screen) > 0; }

// The late screens are built first, or the search below the popup controller would not find them.
// Class names serve as screen names for Screens::Show, and sorting keeps the order of rows steady.
std::vector<std::string> EventScreens() {
  LateScreens::Instance()->BuildAll();
  std::vector<std::string> names;
  for (const Ref<Popup>& popup : FindAllBelow<Popup>(PopupController::Instance()->Object())) {
    const std::string name = popup->Class().Name;
    const auto begins = [&](std::string_view start) { return name.starts_with(start); };
    if (begins("PopupEvent") || begins("PopupPremium") || begins("PopupVault")) names.push_back(name);
  }
  std::ranges::sort(names);
  return names;
}

// Rows of three pictures, a file for every few of them. Without a file they are only looked over.
class Sheets {
 public:
  explicit Sheets(std::filesystem::path file) : _file(std::move(file)) {}
  // The last sheet is rarely full, so its rows are written here.
  ~Sheets() { Finish(); }

  void Draw(::Bench::PlayedGame& played, const std::string& what) {
    constexpr int Width = SheetWidths[0] + SheetWidths[1] + SheetWidths[2];
    const bool draws = !_file.empty();
    // A new sheet is begun only with its first row. It measures 720 + 960 + 1200 = 2880 by 4 * 540
    // = 2160 pixels.
    if (draws && _row == 0) _sheet = Picture(PixelSize{Width, RowsPerSheet * SheetHeight});
    for (int left = 0; const int width : SheetWidths) {
      played.platform.SetScreenSize({width, SheetHeight});
      // The game runs on for a moment so that the layout can follow the new size before it is
      // examined and captured.
      played.game.RunFor(0.2);
      for (const Ref<Popup>& screen : FindAllBelow<Popup>(PopupController::Instance()->Object())) {
        if (screen->IsVisible()) Faults.LookFor(*screen);
      }
      // The exchange passes on the old left edge and moves it along by the width: the pictures
      // start at 0, 720 and 1680.
      if (draws) Paste(played.game.Capture(), _sheet, std::exchange(left, left + width), SheetHeight * _row);
    }
    if (!draws) return;
    std::printf("%s: %s\n", Path().c_str(), what.c_str());
    if (++_row == RowsPerSheet) Finish();
  }

  ScreenFaults Faults;

 private:
  std::filesystem::path Path() const {
    std::filesystem::path path = _file;
    // The path is a copy, so _file keeps its name. With "out/events.png" the sheets become
    // "out/events-1.png", "out/events-2.png" and so on; the ending is .png whatever was given.
    return path.replace_filename(_file.stem().string() + '-' + std::to_string(_number) + ".png");
  }

  void Finish() {
    // No row means nothing to write. This covers a run without a file, where _row never grows, and
    // a last sheet that was full and has been written already.
    if (_row == 0) return;
    Files::Write(Path(), _sheet.ToPng());
    _row = 0;
    _number++;
  }

  std::filesystem::path _file;
  Picture _sheet;
  int _row = 0;
  int _number = 1;
};

// Some hours after the player has joined.
void GoTo(::Bench::PlayedGame& played, const EventSetting& setting) {
  // Events are for those who have a town of their own.
  GameStateManager::State()->FindOrCreateLocationState(FirstLocationId)->IsUnlocked = true;
  EventState& event = ::Bench::JoinEvent(setting.Key, SecondsJoined);
  event.SkipAllEventTutorials();
  event.AddGears(Points, "sample");
  event.AddSkillPoints(Points, "sample");
  ::Bench::Furnish(played,
                   {.LocationId = event.Key, .Rooms = 2, .Level = 60, .Strains = event.StrainsInDeck()});
  event.countryState()->AddCash(Earned);
}

void ShootEvent(const EventSetting& event, const Edges& insets, Sheets& sheets) {
  ::Bench::PlayedGame played{{SheetWidths[1], SheetHeight}};
  played.platform.SetSafeAreaInsets(insets);
  GoTo(played, event);
  played.LookAt(-1200);
  played.game.RunFor(20);
  sheets.Draw(played, event.Name.English + ", the shop");
  played.LookAt(1800);
  played.game.RunFor(1);
  sheets.Draw(played, event.Name.English + ", the tables");
  // Opens a screen, gives it a second, draws it, and closes it with another second to go away, so
  // that it does not show in the next picture. A screen that fails to open ends the whole run with
  // an exception, before the gathered faults are reported.
  const auto draw = [&](const std::string& screen, const std::string& key) {
    Screens::Show(screen, {.Key = key});
    played.game.RunFor(1);
    if (!Screens::IsVisible(screen))
      throw std::runtime_error(screen + " does not open at " + event.Name.English);
    sheets.Draw(played, event.Name.English + ", " + screen);
    Screens::HideAll();
    played.game.RunFor(1);
  };
  for (const std::string& screen : EventScreens()) {
    // Screens for the time after the end are left for the last loop, when the event is over. The
    // skill tree is skipped for kinds of event that have none of their own.
    if (IsAfterEnd(screen) || (screen == "PopupEventSkillTree" && !event.Kind().HasOwnSkillTree)) continue;
    // The first of its offers.
    draw(screen, screen == "PopupEventOffer" ? "" : event.Key);
  }
  // With the event's island.
  draw("SingleCountryMapPopup", "");
  if (event.Kind().MakesConcentrates)
    draw("ConcentratePopup",
         GameStateManager::State()->CurrentLocationState()->GrowRoom->FindRoomNumber(1)->PlotGroupId);
  if (GameSettingsManager::GetLocationPrestigeSettings(event.Key).size() > 1)
    draw("PopupPrestige", event.Key);
  ::Bench::EndEvent(event.Key);
  // The vault screen is expected to open by itself once the event has ended. It is then hidden, so
  // that the final loop can open all three in the same way.
  played.RunUntil([] { return Screens::IsVisible("PopupEventVaultEnd"); });
  Screens::HideAll();
  for (const std::string_view screen : ScreensAfterEnd) draw(std::string(screen), event.Key);
}

}  // namespace

void ShootEvents(Arguments& arguments) {
  const std::string filter = arguments.TakeText("--only").value_or("");
  const Edges insets = arguments.TakeEdges("--safe-area").value_or(Edges{});
  Sheets sheets(arguments.IsEmpty() ? "" : arguments.TakeWord("picture file"));
  // Options are taken out first, then the optional file, so anything still left here is
  // unexpected.
  arguments.ExpectEnd();
  const auto events = GameSettingsManager::Settings().Events;
  for (const auto& event : events) {
    // Events without balance settings are passed over, even if their key matches.
    if (event->BalanceSettings() && event->Key.find(filter) != std::string::npos)
      ShootEvent(*event, insets, sheets);
  }
  sheets.Faults.Report();
}

}  // namespace Tools::Lab
