#include "game/UI/Popup/Strains/PopupReplant.h"

#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PopupReplant> RegisteredPopupReplant;

void PopupReplant::Open(const ScreenRequest& request) {
  if (const Ref<PlotComponent> plot = GameScene::Instance()->FindPlot(request.PlotIndex)) ShowForPlot(*plot);
}

void PopupReplant::ShowForPlot(PlotComponent& plot) {
  const auto replant = [table = Ref<PlotComponent>(&plot),
                        record = plot.plotState()](const Ptr<StrainSetting>& strain) {
    if (!table || table->plotState() != record || !table->ReplantStrain(*strain)) return;
    table->locationState()->GrowRoom->TimeLastAutoSortImbalanceCheck = 0;
    Screens::Hide("PopupTableDetails");
  };
  PopupPickStrainForPlot::Instance()->ShowForPlot(plot, replant);
}

}  // namespace Tovra
