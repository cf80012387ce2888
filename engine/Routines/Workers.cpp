#include "engine/Routines/Workers.h"

#include <atomic>

#include "engine/Core/Guarded.h"

namespace Engine {
namespace {

constexpr std::size_t MostLeavingThreads = 16;

}  // namespace

struct Workers::Worker final : Dependent {
  using Dependent::AttachTo;

  void OwnerEnded() override { Thread.request_stop(); }
  bool IsWanted() const { return !Thread.get_stop_token().stop_requested(); }

  // Kept here rather than in the thread, so that what they hold is freed on the main thread.
  std::function<void(std::stop_token)> Work;
  std::function<void(std::exception_ptr)> Done;
  std::exception_ptr Failure;
  std::atomic<bool> HasEnded = false;
  std::jthread Thread;
};

Workers::Workers(bool framesWait) : _framesWait(framesWait) {}

Workers::~Workers() {
  for (const auto& worker : _workers) worker->Thread.request_stop();
}

void Workers::Start(const Mortal& owner, std::function<void(std::stop_token)> work,
                    std::function<void(std::exception_ptr)> done) {
  auto worker = std::make_unique<Worker>();
  if (!worker->AttachTo(owner)) return;
  worker->Work = std::move(work);
  worker->Done = std::move(done);
  worker->Thread = std::jthread([self = worker.get()](std::stop_token stop) {
    try {
      self->Work(stop);
    } catch (...) {
      self->Failure = std::current_exception();
    }
    self->HasEnded = true;
  });
  _workers.push_back(std::move(worker));
}

void Workers::Deliver() {
  // What a delivery starts belongs to the next frame.
  for (std::size_t index = 0, left = _workers.size(); left > 0; left--) {
    if (!_workers[index]->HasEnded && !(_framesWait && _workers[index]->IsWanted())) {
      index++;
      continue;
    }
    const std::unique_ptr<Worker> worker = std::move(_workers[index]);
    _workers.erase(_workers.begin() + static_cast<std::ptrdiff_t>(index));
    const bool isWanted = worker->IsWanted();
    if (!worker->HasEnded) worker->Thread.join();
    // To go, a thread needs one more turn of a processor, and no frame waits for that.
    _leavingThreads.push_back(std::move(worker->Thread));
    if (_leavingThreads.size() > MostLeavingThreads) _leavingThreads.pop_front();
    if (isWanted) Guarded("the result of a worker", [&] { worker->Done(worker->Failure); });
  }
}

}  // namespace Engine
