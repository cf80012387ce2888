/*
 * Asks the server for its copy of the game each time the popup is shown, then compares it with the
 * running one on two cards. OnShow switches to "Loading" and sends the local game along;
 * OnFindSaveResponse ends in "HasCloudSave" or "NoCloudSave". Whether a cloud game was found is
 * told by the Save of _cloudSaveInfo alone, which OnShow clears and a successful parse sets.
 */
#include "game/UI/Popup/Prompts/PopupCloudSave.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Prompts/GameSaveInfoUI.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupCloudSave> RegisteredPopupCloudSave;

}  // namespace

void PopupCloudSave::OnShow() {
  _states->Show("Loading");
  // Drops the game of an earlier showing; otherwise a failed request would pass the check in
  // OnFindSaveResponse and offer that old copy.
  _cloudSaveInfo->Save = nullptr;
  Quelmar::Dev::Log("PopupCloudSave::Refresh -- Connected, Sending players/data/findSave request");
  ApiRequest request("players/data/findSave");
  request.AddField("state", GameStateSaveManager::Instance()->GetLocalGameStateJson());
  request.SetCallback([this](const ApiResponse& reply) { OnFindSaveResponse(reply); });
  request.Send(Showing());
}

void PopupCloudSave::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("States", _states);
  f("CloudSaveInfo", _cloudSaveInfo);
  f("LocalSaveInfo", _localSaveInfo);
  f("noCloudSaveText", _noCloudSaveText);
  f("warning", _warning);
  f("OnKeepClicked", &PopupCloudSave::OnKeepClicked);
}

void PopupCloudSave::OnKeepClicked() {
  // Needs the cloud card's Save, which is set by the time "HasCloudSave" is shown. The running
  // game stays, and the manager is told which copy it was preferred to.
  GameStateSaveManager::Instance()->PreferTo(*_cloudSaveInfo->Save);
  Hide();
}

void PopupCloudSave::OnFindSaveResponse(const ApiResponse& reply) {
  Quelmar::Dev::LogFormat("PopupCloudSave::OnFindSaveResponse!  Success? {0}, {1} bytes", reply.Success(),
                          reply.Body().size());
  if (reply.Success() && reply.ContainsKey("saveData")) {
    try {
      // If parsing throws, nothing is assigned, so Save stays null and the code below treats the
      // reply as unreadable.
      _cloudSaveInfo->Save = SavedGame::Parse(reply.Get("saveData").Text);
    } catch (const Engine::Json::Error& error) {
      JsonHelper::WarnOfInvalidJson(error);
    }
  }
  if (!_cloudSaveInfo->Save) {
    Quelmar::Dev::Log("PopupCloudSave::OnFindSaveResponse Failed, Setting Inactive");
    // Only a successful reply without "saveData" means that there is no cloud game. A failed
    // request, or a reply whose saveData can't be parsed, gets the "try again later" text instead.
    const bool isNoneThere = reply.Success() && !reply.ContainsKey("saveData");
    _noCloudSaveText->SetText(
        isNoneThere ? Lookup("cloud-save-none", "No saved game was found in the cloud.")
                    : Lookup("cloud-save-unread", "The cloud can't be read at the moment. Try again later."));
    return _states->Show("NoCloudSave");
  }
  // Whoever plays alone has a server of his own, which keeps the copy beside the game.
  _warning->SetText(
      ServerSettings::MeetsOthers()
          ? Lookup("cloud-save-warning", "Loading the cloud save replaces the game on this device.")
          : Lookup("cloud-save-alone",
                   "You play on no server, so this copy lies on this device, too. Loading it replaces "
                   "your game."));
  // Both cards need their Save before Refresh, and the state is switched last, so the cards are
  // filled when they appear.
  _localSaveInfo->Save = gameState();
  _cloudSaveInfo->Refresh();
  _localSaveInfo->Refresh();
  _states->Show("HasCloudSave");
}

}  // namespace Tovra
