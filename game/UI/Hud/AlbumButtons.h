#pragma once

#include <string_view>

#include "game/UI/Components/Freshness.h"

// The HUD's ways to what the player collects. A badge counts the cards that he can raise now, and a quiet dot
// tells of those that only lack tokins.
namespace Tovra {

class AlbumButton : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> ButtonRoot;
  Engine::Ref<Engine::SceneObject> BadgeRoot;
  Engine::Ref<Engine::Label> BadgeLabel;
  Engine::Ref<Engine::SceneObject> QuietDot;

 private:
  virtual bool ShouldShowButton() const = 0;
  virtual int CountCardsToRaise() const = 0;
  // Whether he has the tokins or not.
  virtual int CountReadyCards() const = 0;
  void UpdateButton();
};

class ManagerListButton final : public AlbumButton {
 public:
  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  bool ShouldShowButton() const override;
  int CountCardsToRaise() const override;
  int CountReadyCards() const override;
};

class StrainsButtonController final : public AlbumButton {
 public:
  void ButtonClicked();

  void Fields(Engine::FieldList& f);

 private:
  bool ShouldShowButton() const override;
  int CountCardsToRaise() const override;
  int CountReadyCards() const override;
};

}  // namespace Tovra
