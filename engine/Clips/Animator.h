#pragma once

#include "engine/Clips/AnimatorState.h"
#include "engine/Clips/ClipDriver.h"

namespace Engine {

// Chooses among the clips of its states by triggers and parameters. It begins in the first state, and again
// after its object was hidden. What a state's clip does not drive returns to rest.
class Animator final : public ClipDriver {
 public:
  std::span<const AnimatorState> States() const { return _states; }
  // Empty before the first state is entered.
  std::string_view CurrentState() const { return _current ? _current->Name : std::string_view(); }
  // Without the folder: "idle" for "Figure/idle".
  std::string_view CurrentClipName() const;
  bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
  float GetFloat(std::string_view name) const;
  std::vector<std::string> Problems() const override;

  // It stays set until it can be taken, in the order of the calls. A one-shot makes other states wait and
  // starts anew on its own trigger; a loop goes on undisturbed. Of waiting loops only the latest counts.
  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);
  void SetBool(std::string_view name, bool value) { SetFloat(name, value ? 1 : 0); }
  void SetFloat(std::string_view name, float value);
  // At once and from the start; waiting triggers are dropped. False when there is no such state.
  bool Play(std::string_view state);
  // Stops, and shows the current or else the first state at that share of its length, without any moment.
  void Scrub(float normalizedTime);

  void Enabled() override;
  void Disabled() override;
  void Fields(FieldList& f);

  Event<std::string_view> OnStateEntered;
  // In every frame in which the state plays.
  Event<std::string_view> OnStateUpdated;

 private:
  struct Parameter {
    std::string Name;
    float Value = 0;
  };

  void Advance(double seconds) override;
  bool IsBusy() const override { return _hasNews || ClipDriver::IsBusy(); }

  const AnimatorState* FindState(std::string_view name) const;
  const AnimatorState* FindTriggered(std::string_view trigger) const;
  bool Loops(const AnimatorState& state) const;
  bool ConditionsHold(const AnimatorState& state) const;
  bool KeepsOthersWaiting() const;
  const AnimatorState* TakeTrigger();
  const AnimatorState* FollowConditions() const;
  bool ChangeState(bool hasEnded);
  void Enter(const AnimatorState& state);
  void NoteNews();

  std::vector<AnimatorState> _states;
  float _crossFade = 0;
  // The float parameter that scrubs it. With one it never plays by itself.
  std::string _scrubbedBy;

  const AnimatorState* _current = nullptr;
  // For each waiting trigger, the first state that has it.
  std::vector<const AnimatorState*> _triggers;
  std::vector<Parameter> _parameters;
  bool _hasNews = false;
  // No fade starts from a pose that was never drawn.
  bool _wasSeen = false;
};

}  // namespace Engine
