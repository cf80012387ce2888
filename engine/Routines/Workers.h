#pragma once

#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stop_token>
#include <thread>
#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Routines/Waits.h"

namespace Engine {

// Runs work on threads of its own and hands each result to the main thread. Work holds all that it needs by
// value, and takes a std::stop_token if it can end early.
class Workers : public Sole<Workers> {
 public:
  template <class Work>
  static auto Call(Work& work, const std::stop_token& stop) {
    if constexpr (std::is_invocable_v<Work&, std::stop_token>) {
      return work(stop);
    } else {
      return work();
    }
  }
  template <class Work>
  using ResultOf = decltype(Call(std::declval<Work&>(), std::stop_token()));

  // Whether a frame waits for the work that was started before it. So it is where the clock is not the real
  // one: work then takes one frame on every machine, and no deadline passes while an answer is on its way.
  explicit Workers(bool framesWait);
  // Stops all work and waits for its threads.
  ~Workers();

  // Calls done with the result, before the steps of a later frame. Once the owner has ended, the work is
  // asked to stop and done is not called. A failure of the work is reported in place of the call.
  template <class Work, class Done>
  static void Run(const Mortal& owner, Work work, Done done) {
    const auto result = std::make_shared<std::optional<ResultOf<Work>>>();
    Current().Start(
        owner,
        [result, work = std::move(work)](std::stop_token stop) mutable { result->emplace(Call(work, stop)); },
        [result, done = std::move(done)](std::exception_ptr failure) mutable {
          if (failure) std::rethrow_exception(failure);
          done(std::move(**result));
        });
  }
  void Start(const Mortal& owner, std::function<void(std::stop_token)> work,
             std::function<void(std::exception_ptr)> done);

  // In the order of the starts.
  void Deliver();

 private:
  struct Worker;

  std::vector<std::unique_ptr<Worker>> _workers;
  // The oldest first.
  std::deque<std::jthread> _leavingThreads;
  bool _framesWait;
};

// Work that a routine starts and waits for. It ends with the routine, and its failure is the routine's.
//   Job parsing([text] { return Parse(text); });
//   const Document document = co_await parsing.Result();
template <class Value>
class Job {
 public:
  template <class Work>
  explicit Job(Work work) {
    Workers::Current().Start(
        _lifetime,
        [value = _value, work = std::move(work)](std::stop_token stop) mutable {
          value->emplace(Workers::Call(work, stop));
        },
        [this](std::exception_ptr failure) { _end = failure; });
  }

  // To be awaited once.
  Routine<Value> Result() {
    co_await Until([this] { return _end.has_value(); });
    if (*_end) std::rethrow_exception(*_end);
    co_return std::move(**_value);
  }

 private:
  std::shared_ptr<std::optional<Value>> _value = std::make_shared<std::optional<Value>>();
  std::optional<std::exception_ptr> _end;
  Lifetime _lifetime;
};

template <class Work>
Job(Work) -> Job<Workers::ResultOf<Work>>;

}  // namespace Engine
