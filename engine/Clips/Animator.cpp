/*
 * Runs a state machine whose states each name a clip, which the base class plays. Triggers and
 * parameters only leave news behind; Advance runs the clip and then lets ChangeState pick a
 * successor. Waiting triggers come first, then conditions, then the ended state's Next. Enter is
 * the way into a state for all of these and for Play. The current state and the waiting triggers
 * are pointers into _states, so that vector must not be altered while they are in use.
 */
#include "engine/Clips/Animator.h"

#include <algorithm>

#include "engine/Clips/Clips.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

const ComponentRegistration<Animator> RegisteredAnimator;

// States without a length may lead to each other in a ring.
constexpr int MostChangesInOneFrame = 16;

const Clip* ClipOf(const AnimatorState& state) { return Clips::Current().Find(state.clip); }

}  // namespace

std::string_view Animator::CurrentClipName() const {
  if (!_current || !CurrentClip()) return {};
  const std::string_view name = CurrentClip()->Name;
  // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole name is kept.
  return name.substr(name.rfind('/') + 1);
}

float Animator::GetFloat(std::string_view name) const {
  const auto found = std::ranges::find(_parameters, name, &Parameter::Name);
  return found == _parameters.end() ? 0 : found->Value;
}

std::vector<std::string> Animator::Problems() const {
  std::vector<std::string> problems;
  for (const AnimatorState& state : _states) {
    AddProblems(state.clip, problems);
    if (!state.Next.empty() && !FindState(state.Next)) {
      problems.push_back("there is no state " + state.Next + " (" + Describe(*this) + ")");
    }
  }
  return problems;
}

void Animator::SetTrigger(std::string_view name) {
  const AnimatorState* state = FindTriggered(name);
  if (!state) return Clips::Current().ReportOnce(Describe(*this) + " has no trigger " + std::string(name));
  const bool loops = Loops(*state);
  // A repeated trigger moves to the back. With a looping walk and a one-shot hit waiting, a
  // looping run drops walk and leaves hit, run.
  std::erase_if(_triggers, [&](const AnimatorState* old) { return old == state || (loops && Loops(*old)); });
  _triggers.push_back(state);
  NoteNews();
}

void Animator::ResetTrigger(std::string_view name) { std::erase(_triggers, FindTriggered(name)); }

void Animator::SetFloat(std::string_view name, float value) {
  const auto found = std::ranges::find(_parameters, name, &Parameter::Name);
  // A parameter set for the first time counts as news even at 0; after that only a different value
  // does.
  if (found == _parameters.end()) {
    _parameters.push_back({std::string(name), value});
  } else if (std::exchange(found->Value, value) == value) {
    return;
  }
  name == _scrubbedBy ? Scrub(value) : NoteNews();
}

bool Animator::Play(std::string_view state) {
  const AnimatorState* found = FindState(state);
  if (!found) {
    Clips::Current().ReportOnce(Describe(*this) + " has no state " + std::string(state));
    return false;
  }
  _triggers.clear();
  Enter(*found);
  return true;
}

void Animator::Scrub(float normalizedTime) {
  if (_states.empty()) return;
  if (!_current) _current = &_states.front();
  const Clip* clip = ClipOf(*_current);
  // At 0.5 a clip of 2 seconds is held at second 1. OnStateEntered is not raised here.
  Hold(clip, Loops(*_current), Pose::Others::ReturnToRest, clip ? normalizedTime * clip->Length : 0);
}

void Animator::Enabled() {
  ClipDriver::Enabled();
  // A current state survives when only the component was switched off, so it is not entered anew.
  if (_current || _states.empty()) return;
  Enter(_states.front());
  // Conditions that already hold can replace the first state before it is ever run.
  ChangeState(false);
}

void Animator::Disabled() {
  // Only hiding the object resets the animator; switching off the component alone keeps state and
  // triggers.
  if (Object().IsActiveInTree()) return;
  Halt();
  _current = nullptr;
  _triggers.clear();
  _wasSeen = false;
}

void Animator::Fields(FieldList& f) {
  ClipDriver::Fields(f);
  f("states", _states);
  f("crossFade", _crossFade);
  f("scrubbedBy", _scrubbedBy);
}

void Animator::Advance(double seconds) {
  // Only news ends a loop.
  const bool mayChange = std::exchange(_hasNews, false) || !IsLooping() || !_triggers.empty();
  // Each round plays what the last clip left over, so a clip that ends 0.01 seconds early passes
  // those 0.01 on to its successor. A state that was interrupted passes on 0, and the new one
  // still shows its beginning in this frame.
  for (int change = 0; change < MostChangesInOneFrame; change++) {
    const std::optional<double> leftOver = Run(seconds);
    if (!IsRunning() || !mayChange || !ChangeState(leftOver.has_value())) break;
    seconds = leftOver.value_or(0);
  }
  // Listeners may have hidden the object meanwhile, and Disabled clears _current.
  if (!IsRunning() || !_current) return;
  _wasSeen = true;
  if (IsPlaying()) OnStateUpdated.Raise(_current->Name);
}

const AnimatorState* Animator::FindState(std::string_view name) const {
  const auto found = std::ranges::find(_states, name, &AnimatorState::Name);
  return name.empty() || found == _states.end() ? nullptr : &*found;
}

const AnimatorState* Animator::FindTriggered(std::string_view trigger) const {
  const auto found = std::ranges::find(_states, trigger, &AnimatorState::TriggerName);
  // A state reached by conditions alone has an empty trigger name, so an empty trigger must be
  // refused or it would match that state.
  return trigger.empty() || found == _states.end() ? nullptr : &*found;
}

bool Animator::Loops(const AnimatorState& state) const {
  if (state.Loops) return *state.Loops;
  const Clip* clip = ClipOf(state);
  return clip && clip->Loops;
}

bool Animator::ConditionsHold(const AnimatorState& state) const {
  std::string_view words = state.When;
  for (std::string_view word = TakeWord(words); !word.empty(); word = TakeWord(words)) {
    const bool isDenied = word.starts_with('!');
    const float value = GetFloat(TakeWord(word, "!="));
    // For "Variant=2" the rest of the word is "=2", and the value must equal 2. For a bare name
    // any value but 0 holds, and a leading "!" turns the result round.
    const bool holds = word.empty() ? value != 0 : value == ParseNumber<float>(word.substr(1));
    if (holds == isDenied) return false;
  }
  return true;
}

bool Animator::KeepsOthersWaiting() const {
  // With Holds at 0.4 a one-shot blocks others until second 0.4; without Holds, for as long as it
  // plays.
  if (!IsPlaying() || IsLooping() || !CurrentClip()) return false;
  return !_current->Holds || Time() < *_current->Holds;
}

const AnimatorState* Animator::TakeTrigger() {
  for (auto trigger = _triggers.begin(); trigger != _triggers.end();) {
    // Several states may share a trigger name; the first whose conditions hold now is taken, which
    // need not be the one stored.
    const auto target = std::ranges::find_if(_states, [&](const AnimatorState& state) {
      return state.TriggerName() == (*trigger)->TriggerName() && ConditionsHold(state);
    });
    if (target == _states.end() || (KeepsOthersWaiting() && &*target != _current)) {
      ++trigger;
      continue;
    }
    trigger = _triggers.erase(trigger);
    // A trigger for the loop already playing is used up without a restart, and the search goes on
    // with the next one.
    if (&*target != _current || !IsLooping() || !IsPlaying()) return &*target;
  }
  return nullptr;
}

const AnimatorState* Animator::FollowConditions() const {
  // An automatic state stays while its own conditions hold, even if an earlier state's hold too.
  if (KeepsOthersWaiting() || (_current->IsAutomatic() && ConditionsHold(*_current))) return nullptr;
  for (const AnimatorState& state : _states) {
    if (state.IsAutomatic() && ConditionsHold(state)) return &state;
  }
  if (!_current->IsAutomatic()) return nullptr;
  // Once its conditions fail and no other automatic state fits, it falls back to the first state
  // that is not automatic.
  const auto usual = std::ranges::find(_states, false, &AnimatorState::IsAutomatic);
  return usual == _states.end() ? nullptr : &*usual;
}

bool Animator::ChangeState(bool hasEnded) {
  // Play does not pass through here, so it can still leave a final state.
  if (!_current || _current->IsFinal) return false;
  const AnimatorState* target = TakeTrigger();
  if (!target) target = FollowConditions();
  if (!target && hasEnded) target = FindState(_current->Next);
  if (target) Enter(*target);
  return target != nullptr;
}

void Animator::Enter(const AnimatorState& state) {
  _current = &state;
  _hasNews = true;
  if (_scrubbedBy.empty()) {
    Begin(ClipOf(state), Loops(state), Pose::Others::ReturnToRest, _wasSeen ? _crossFade : 0);
  } else {
    Scrub(GetFloat(_scrubbedBy));
  }
  // Raised last, so that a listener calling Play or SetTrigger finds the new state already in
  // place.
  Guarded([&] { return Describe(*this) + ", " + state.Name; }, [&] { OnStateEntered.Raise(state.Name); });
}

void Animator::NoteNews() {
  _hasNews = true;
  Wake();
}

}  // namespace Engine
