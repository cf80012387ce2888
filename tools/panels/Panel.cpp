/*
 * Makes one panel of each kind and hands them all to the caller, who owns them. The constructors
 * run here, and that of PhoneMask asks the platform for its screen, so the platform has to be
 * there first.
 */
#include "tools/panels/Panel.h"

#include "tools/panels/EditTestGroupsCheatPanel.h"
#include "tools/panels/MegaRewardsCheatUI.h"
#include "tools/panels/PhoneMask.h"
#include "tools/panels/PinataCheatUI.h"
#include "tools/panels/PlaytestPanel.h"
#include "tools/panels/PopupCheatHvv.h"
#include "tools/panels/PowerStationShortcuts.h"
#include "tools/panels/ProfilerPanel.h"
#include "tools/panels/ScreenPositionInspector.h"
#include "tools/panels/UnBlockStrainCheatPopup.h"

namespace Tools::Panels {

// A new panel needs its header above and a line here, whose place decides where it stands in the
// window. Each call makes a separate set.
std::vector<std::unique_ptr<Panel>> MakePanels() {
  std::vector<std::unique_ptr<Panel>> panels;
  panels.push_back(std::make_unique<EditTestGroupsCheatPanel>());
  panels.push_back(std::make_unique<MegaRewardsCheatUI>());
  panels.push_back(std::make_unique<PopupCheatHvv>());
  panels.push_back(std::make_unique<UnBlockStrainCheatPopup>());
  panels.push_back(std::make_unique<PinataCheatUI>());
  panels.push_back(std::make_unique<PowerStationShortcuts>());
  panels.push_back(std::make_unique<ProfilerPanel>());
  panels.push_back(std::make_unique<PhoneMask>());
  panels.push_back(std::make_unique<ScreenPositionInspector>());
  panels.push_back(std::make_unique<PlaytestPanel>());
  return panels;
}

}  // namespace Tools::Panels
