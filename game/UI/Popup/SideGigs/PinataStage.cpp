/*
 * Plays a whack on the hanging pinata, from the swing to the drop of the next one. Strike keeps
 * the hit and starts a Whack, whose clock Step advances. Once the bat lands, Land settles whether
 * this is a burst, ThrowOut sends scraps and sweets flying, and StepBurst plays the moments of a
 * burst up to its gift. Each step ends in Pose, which writes the current state to the scene. After
 * a burst the stage stays busy until Drop has brought down the next pinata, or Show resets it.
 */
#include "game/UI/Popup/SideGigs/PinataStage.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Clips/Animator.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Effects/ParticleSystem.h"
#include "engine/Interface/Label.h"
#include "engine/Math/Ease.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Device/VibrationManager.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Popup/SideGigs/HitCircle.h"
#include "game/UI/Popup/SideGigs/PinataPicture.h"
#include "game/UI/Popup/SideGigs/SweetShower.h"

namespace Tovra {
namespace {

using Engine::Color;
using Engine::Vector2;
using Language::Lookup;

const Engine::ComponentRegistration<PinataStage> RegisteredPinataStage;

// Sound is the end of a sound's name: a golden hit graded "Good" plays "Pinata-Golden-Good". Face
// colours both the ring and the word.
struct Grade {
  const char* Sound;
  Color Face;
};

// Of each weight. A burst is as good as a hit can be.
constexpr Grade Grades[] = {{"OK", Color::FromRgb(0xfff7e6)},
                            {"Good", Color::FromRgb(0x8ff0a4)},
                            {"Perfect", Color::FromRgb(0xffc233)},
                            {"Perfect", Color::FromRgb(0xffc233)}};

// The weight's number is the index, so Grades must keep the order of WhackWeight and have an entry
// for each.
const Grade& GradeOf(WhackWeight weight) { return Grades[static_cast<int>(weight)]; }

std::string WordFor(WhackWeight weight) {
  switch (weight) {
    case WhackWeight::Ok:
      return Lookup("pinata-ok", "OK");
    case WhackWeight::Good:
      return Lookup("pinata-good", "Good!");
    default:
      return Lookup("pinata-perfect", "Perfect!");
  }
}

// Without a skin there is no picture, which is how Show("", false) leaves the rope bare.
const Engine::Sprite* PictureOf(std::string_view skin, std::string_view part = "") {
  return skin.empty() ? nullptr : AssetManager::FindSprite(std::string(skin).append(part));
}

// Around the middle of the screen.
constexpr float BranchHeight = 390;
constexpr float DropHeight = 900;
constexpr float Ground = -400;
constexpr float AboveTheScreen = 640;
constexpr Vector2 PinataMiddle{0, 40};

}  // namespace

// Drops whatever is under way. A gift not yet opened is forgotten without OnGiftOpened, so the
// caller has to have dealt with it.
void PinataStage::Show(std::string_view skin, bool isBroken) {
  _skin = skin;
  _whack = {};
  _isBurst = _hasGift = _isDropping = false;
  _pinata->SetSprite(PictureOf(skin, isBroken ? "-Broken" : ""));
  ShowBurst(false);
  Pose();
}

void PinataStage::Drop(std::string_view skin) {
  Show(skin, false);
  _isDropping = true;
  _dropSeconds = 0;
  // Show has posed the pinata at rest. Posing again with the drop begun lifts it before a frame
  // can show it in place.
  Pose();
}

void PinataStage::Strike(const Hit& hit) {
  // The new swing starts from the angle the last one has left, so a quick second hit doesn't make
  // the rope jump.
  _whack = Whack(hit.Weight, _whack.PinataAngle());
  // Kept until the bat lands, as Land and ThrowOut read it only then.
  _hit = hit;
  _circle->SetRingColor(GradeOf(hit.Weight).Face);
  _wordLabel->SetText(WordFor(hit.Weight));
  _wordLabel->SetColor(GradeOf(hit.Weight).Face);
  _candyLabel->SetText('+' + std::to_string(hit.Candy));
  _newsLabel->SetText(hit.News);
  _burstCandyLabel->SetText('+' + std::to_string(hit.BurstCandy));
  SoundManager::Play("Pinata-Whack-Start");
  Pose();
}

void PinataStage::OpenGift() {
  // Both a tap and the clock of the burst can get here. The first takes the flag, and the other
  // finds it gone.
  if (!std::exchange(_hasGift, false)) return;
  OnGiftOpened.Raise();
}

void PinataStage::SetBat(bool isThere, bool isGolden) {
  // Only noted here. Pose puts it up when the last bat has gone, so a bat in mid-swing keeps its
  // picture.
  _nextBat = isThere ? AssetManager::FindSprite(isGolden ? "Pinata-Bat-1" : "Pinata-Bat-0") : nullptr;
}

void PinataStage::SetCircleShown(bool isShown) {
  // Strike has left the ring in the colour of its grade, so it gets its own back when it turns
  // from hidden to shown.
  if (isShown && !_showsCircle) _circle->SetRingColor(HitCircle::Closing);
  _showsCircle = isShown;
}

int PinataStage::SweetsInTheAir() const { return _sweets->Count(); }

bool PinataStage::IsBusy() const {
  // _isBurst is cleared only by Show, so a burst counts as busy even after its gift is opened.
  return !_whack.IsOver() || _isBurst || _isDropping || _sweets->Count() > 0;
}

void PinataStage::Created() {
  _sweets->OnCollected.Subscribe(*this, [this] {
    OnCollected.Raise();
    // Each sweet raises the event, but sounds keep their distance: of sweets at 0, 0.03 and 0.07
    // seconds, the second is silent.
    constexpr double LeastPause = 0.06;
    const double now = Engine::Clock::Current().RealTime();
    if (now - _lastCollected < LeastPause) return;
    _lastCollected = now;
    SoundManager::Play("Pinata-Candy-Collect");
  });
}

void PinataStage::Step() {
  const float seconds = Engine::Clock::Current().FrameSeconds();
  // Read before the clock advances, as the moments below are found by comparing the two times.
  const float before = _whack.SecondsAfter();
  // Land has to come before ThrowOut and StepBurst, since it sets _isBurst, which decides what
  // they do.
  if (_whack.Advance(seconds)) Land();
  HoldStill(_whack.StandsStill());
  // The sway stops along with the rest and goes on from the same angle.
  if (!_isHeldStill) _idleSeconds += seconds;
  const float now = _whack.SecondsAfter();
  if (before < 0 && now >= 0) ThrowOut();
  if (_isBurst) StepBurst(before, now);
  if (_isDropping) StepDrop(seconds);
  Pose();
}

void PinataStage::Disabled() {
  // Otherwise the lively objects would still be held when the stage is enabled again.
  HoldStill(false);
  Show("", false);
}

void PinataStage::Fields(Engine::FieldList& f) {
  f("scene", _scene);
  f("rope", _rope);
  f("celebration", _celebration);
  f("gift", _gift);
  f("ribbon", _ribbon);
  f("light", _light);
  f("pinata", _pinata);
  f("bat", _bat);
  f("circle", _circle);
  f("sweets", _sweets);
  f("scraps", _scraps);
  f("wordLabel", _wordLabel);
  f("candyLabel", _candyLabel);
  f("newsLabel", _newsLabel);
  f("burstCandyLabel", _burstCandyLabel);
  f("word", _word);
  f("pieces", _pieces);
  f("lively", _lively);
  f("guests", _guests);
}

void PinataStage::Land() {
  SoundManager::Play(std::string(_hit.IsGolden ? "Pinata-Golden-" : "Pinata-Whack-") +
                     GradeOf(_hit.Weight).Sound);
  // This takes in a burst too, which ranks above Perfect.
  if (_hit.Weight >= WhackWeight::Perfect) VibrationManager::HapticFeedback();
  _isBurst = _hasGift = _hit.Weight == WhackWeight::Burst;
  if (_isBurst) {
    SoundManager::Play("Pinata-Bust");
    ShowBurst(true);
  }
  // A burst needs no broken picture, because Pose hides the whole pinata and the pieces take over.
  if (!_isBurst && _hit.IsBroken) _pinata->SetSprite(PictureOf(_skin, "-Broken"));
  OnLanded.Raise();
}

void PinataStage::StepBurst(float before, float now) {
  // True in the one step that passes the moment, however long the frame: from 0.9 to 1.3 passes
  // 1.0, and the next step, from 1.3, doesn't.
  const auto comes = [=](float moment) { return before < moment && now >= moment; };
  if (comes(PinataBurst::ArmsUp)) {
    for (const auto& guest : _guests) guest->SetTrigger("Celebrate");
  }
  if (comes(PinataBurst::Rain)) SoundManager::Play("Pinata-Candy-Rain");
  if (comes(PinataBurst::GiftOpens)) OpenGift();
}

void PinataStage::StepDrop(float seconds) {
  _dropSeconds += seconds;
  if (_dropSeconds < PinataDropSeconds) return;
  // Cleared before the event, so that its listeners already find the pinata in place.
  _isDropping = false;
  OnDropped.Raise();
}

void PinataStage::ThrowOut() {
  // Those of a burst reach the treetop.
  constexpr Vector2 Near{300, 1000};
  constexpr Vector2 Far{500, 2200};
  _scraps->Speed = _isBurst ? Far : Near;
  _scraps->Burst = _whack.Scraps();
  _scraps->Play();
  // The jar is given in the world, but the sweets fly in the space of their own shower.
  const Vector2 jar = _sweets->transform().ToLocal(_hit.Jar);
  if (!_isBurst) {
    return _sweets->Drop({.Count = _whack.Sweets(),
                          .From = PinataMiddle,
                          .Spread = 260,
                          .Ground = Ground,
                          .Leap = 60,
                          .Jar = jar});
  }
  // Half of them are flung out, and the others come down as rain.
  const int flung = _whack.Sweets() / 2;
  _sweets->Drop({.Count = flung,
                 .From = PinataMiddle,
                 .Spread = 620,
                 .Ground = Ground,
                 .Leap = 420,
                 .Seconds = 0.1f,
                 .Jar = jar});
  _sweets->Drop({.Count = _whack.Sweets() - flung,
                 .From = {0, AboveTheScreen},
                 .Width = 640,
                 .Spread = 640,
                 .Ground = Ground,
                 .Delay = PinataBurst::Rain,
                 .Seconds = 0.6f,
                 .Jar = jar});
}

void PinataStage::HoldStill(bool isStill) {
  // Passes on changes only, as Step calls this every frame.
  if (std::exchange(_isHeldStill, isStill) == isStill) return;
  for (const auto& object : _lively) object->SetStill(isStill);
}

void PinataStage::ShowBurst(bool isShown) {
  _celebration->SetActive(isShown);
  _light->Object().SetActive(isShown);
  if (!isShown) return;
  // In the order of _pieces, which may hold no more than these three. PoseBurst needs all of them.
  constexpr const char* Parts[] = {"-Piece1", "-Piece2", "-Piece3"};
  for (std::size_t index = 0; index < _pieces.size(); index++)
    _pieces[index]->SetSprite(PictureOf(_skin, Parts[index]));
}

void PinataStage::Pose() {
  const float after = _whack.SecondsAfter();
  _scene->transform().SetPosition(_whack.Shake());
  // It never hangs quite still.
  constexpr float SwayDegrees = 1.2f;
  const float drop = _isDropping ? PinataDropHeight(_dropSeconds) : 0;
  // The drop height is a share of DropHeight: at 0.5 the rope hangs at 390 + 900 * 0.5 = 840, and
  // at 0 in its place.
  _rope->transform().SetAnchoredPosition({0, BranchHeight + DropHeight * drop});
  _rope->transform().SetRotation(_whack.PinataAngle() + SwayDegrees * std::sin(_idleSeconds * 1.7f));
  // It goes at the moment of the hit and stays away until Show or Drop clears the burst.
  _pinata->Object().SetActive(!_isBurst || after < 0);
  _pinata->transform().SetScale(_whack.PinataScale());
  _pinata->IsWhite = _whack.IsPinataWhite();

  if (_whack.IsBatGone()) _bat->SetSprite(_nextBat);
  _bat->transform().SetRotation(_whack.BatAngle());
  // None waits while there is nothing to hit.
  _bat->SetAlpha(_isBurst && _whack.IsBatGone() ? 0 : _whack.BatAlpha());
  _circle->SetAlpha(_showsCircle ? 1 : _whack.RingAlpha());
  _word->SetAlpha(_whack.WordAlpha());
  const float word = _whack.WordScale();
  _word->transform().SetScale({word, word});
  if (_isBurst) PoseBurst(after);
}

void PinataStage::PoseBurst(float seconds) {
  using enum PinataBurst::Piece;
  for (const PinataBurst::Piece piece : {Left, Right, Below}) {
    PinataPicture& picture = *_pieces.at(static_cast<std::size_t>(piece));
    picture.transform().SetAnchoredPosition(PinataMiddle + PinataBurst::PiecePosition(piece, seconds));
    picture.transform().SetRotation(PinataBurst::PieceAngle(piece, seconds));
    picture.SetAlpha(PinataBurst::PieceAlpha(seconds));
  }
  const float gift = PinataBurst::GiftScale(seconds);
  _gift->transform().SetScale({gift, gift});
  const float ribbon = PinataBurst::RibbonScale(seconds);
  _ribbon->transform().SetScale({ribbon, ribbon});
  // It comes with the crack, and so gives that its weight.
  constexpr float LightSeconds = 0.2f;
  // Full after 0.2 seconds: at 0.05 it has an alpha of 0.25. The clamp holds it there for the rest
  // of the burst.
  _light->SetAlpha(std::clamp(seconds / LightSeconds, 0.0f, 1.0f));
}

}  // namespace Tovra
