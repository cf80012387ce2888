#pragma once

#include <vector>

#include "game/Managers/SideGigs/Pinata/IPinataSideGigController.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class PlayerFace;

// One of the team, with his candy. A green button grabs some from his newest burst.
class PinataMateRow final : public BaseComponent {
 public:
  struct Model {
    std::string GigId;
    PinataTeamMemberInfo Mate;
    int Place = 0;
    // Empty where there is nothing to grab.
    std::string BurstId{};
    int CandyToGrab = 0;
    bool IsGrabbing = false;
  };

  void Show(const Model& model);

  void OnClicked();
  void OnGrabClicked();

  void Fields(Engine::FieldList& f);

 private:
  Model _model;
  // Of the player's mates; his own row stands out anywhere.
  Engine::Color _plateColor = Engine::Color::FromRgb(0x22534a);
  Engine::Color _textColor = Engine::Color::FromRgb(0xffffff);
  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<PlayerFace> _face;
  Engine::Ref<Engine::Label> _placeLabel, _nameLabel, _candyLabel, _grabLabel;
  Engine::Ref<Engine::Button> _grabButton;
};

class PinataMateList final : public UIListController<PinataMateRow, PinataMateRow::Model> {
 public:
  void Show(const IPinataSideGigController& gig);

 private:
  std::vector<PinataMateRow::Model> GetDataItems() override { return _mates; }
  void RefreshDisplayItem(PinataMateRow& row, const PinataMateRow::Model& mate) override { row.Show(mate); }

  std::vector<PinataMateRow::Model> _mates;
};

// Something that the team has done.
class PinataLogRow final : public BaseComponent {
 public:
  struct Model {
    std::string GigId;
    PinataActivityLogEntry Entry;
    bool IsGrabbing = false;
  };

  void Show(const Model& model);

  void OnClicked();
  void OnGrabClicked();

  void Fields(Engine::FieldList& f);

 private:
  Model _model;
  Engine::Ref<PlayerFace> _face;
  Engine::Ref<Engine::Label> _nameLabel, _newsLabel, _timeLabel, _grabLabel;
  Engine::Ref<Engine::Button> _grabButton;
};

class PinataLogList final : public UIListController<PinataLogRow, PinataLogRow::Model> {
 public:
  void Show(const IPinataSideGigController& gig);

 private:
  std::vector<PinataLogRow::Model> GetDataItems() override { return _entries; }
  void RefreshDisplayItem(PinataLogRow& row, const PinataLogRow::Model& entry) override { row.Show(entry); }

  std::vector<PinataLogRow::Model> _entries;
};

// One of the team's rewards, and the candy that opens it.
class PinataRewardRow final : public BaseComponent {
 public:
  struct Model {
    IPinataSideGigController::Reward Reward;
    bool IsOpen = false;
    bool IsClaimed = false;
  };

  void Show(const Model& model);

  void Explain(int index);

  void Fields(Engine::FieldList& f);

 private:
  IPinataSideGigController::Reward _reward;
  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Label> _candyLabel;
  Engine::Ref<Engine::SceneObject> _check, _lock;
  std::vector<Engine::Ref<Engine::SceneObject>> _prizes;
  std::vector<Engine::Ref<Engine::Image>> _icons;
  std::vector<Engine::Ref<Engine::Label>> _amounts;
};

class PinataRewardList final : public UIListController<PinataRewardRow, PinataRewardRow::Model> {
 public:
  // Without those that cannot be claimed now, if only they are asked for.
  void Show(const IPinataSideGigController& gig, bool onlyToClaim = false);

 private:
  std::vector<PinataRewardRow::Model> GetDataItems() override { return _rewards; }
  void RefreshDisplayItem(PinataRewardRow& row, const PinataRewardRow::Model& reward) override {
    row.Show(reward);
  }

  std::vector<PinataRewardRow::Model> _rewards;
};

}  // namespace Tovra
