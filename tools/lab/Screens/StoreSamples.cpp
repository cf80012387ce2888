#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

ScreenSampleRegistration Section(const std::string& tab) {
  return {"PopupStore " + tab, [tab](bool) { Screens::Show("PopupStore", {.Key = tab}); }};
}

const ScreenSampleRegistration StoreSamples[] = {
    Section("Home"), Section("Crates"), Section("ManagerCrates"), Section("Boosts"),
    Section("Cash"), Section("Gems"),   Section("Tokins"),
    {"PopupChestInfo", [](bool isLong) {
       Screens::Show("PopupChestInfo", {.Key = isLong ? "chest-Crate6" : "chest-Crate1"});
     }}};

}  // namespace
}  // namespace Tools::Lab
