#include "tools/lab/Siege/HonestCrowd.h"

#include <algorithm>

namespace Tools::Lab {
namespace {

using Clock = std::chrono::steady_clock;
using Bench::RudeCaller;

constexpr int Phones = 2000;
constexpr const char* Download = "GET /config/4/Config.json HTTP/1.1\r\n\r\n";
constexpr std::size_t BytesOfASave = 20'000;
// Or the slowest hundredth would be the slowest of all.
constexpr std::size_t FewestTimeCalls = 300;

bool IsOk(const std::string& reply) { return reply.starts_with("HTTP/1.1 200"); }

// Nothing where the server took no connection.
std::string Ask(const Bench::ServerProcess& server, const std::string& text) {
  try {
    const RudeCaller caller(server.Address());
    caller.Say(text);
    return caller.Hear();
  } catch (const std::runtime_error&) {
    return "";
  }
}

double SecondsSince(Clock::time_point start) {
  return std::chrono::duration<double>(Clock::now() - start).count();
}

}  // namespace

HonestCrowd::HonestCrowd(const Bench::ServerProcess& server)
    : _server(server),
      _number([] {
        static int crowds = 0;
        return ++crowds;
      }()),
      _phones(Phones) {
  for (int phone = 0; phone < Phones; phone++) Begin(phone);
  _asker = std::thread([this] { AskForTime(); });
  _saver = std::thread([this] { SaveWithoutPause(); });
  _callers = std::thread([this] { CallInTurns(); });
}

HonestCrowd::~HonestCrowd() { End(); }

HonestCrowd::Experience HonestCrowd::Leave() {
  End();
  constexpr int Threads = 20;
  std::vector<std::thread> threads;
  for (int thread = 0; thread < Threads; thread++) {
    threads.emplace_back([&, thread] {
      for (std::size_t phone = thread; phone < _phones.size(); phone += Threads) {
        Finish(static_cast<int>(phone));
      }
    });
  }
  for (std::thread& thread : threads) thread.join();
  _phones.clear();
  std::ranges::sort(_timeCalls);
  return {_timeCalls[_timeCalls.size() * 99 / 100] * 1000, _slowestSave, _lostCalls};
}

// The players live in many places, and reach the server through a web server on this machine.
std::string HonestCrowd::FromHome(std::string text, int home) const {
  return Bench::CallFrom(
      "10." + std::to_string(_number) + "." + std::to_string(home / 256) + "." + std::to_string(home % 256),
      std::move(text));
}

std::string HonestCrowd::SaveOf(int player, int time) const {
  const std::string state = R"({"sid":"drawn","clid":"1","tts":)" + std::to_string(time) + R"(,"x":")" +
                            std::string(BytesOfASave, 'x') + R"("})";
  const std::string name = "honest" + std::to_string(_number) + "-" + std::to_string(player);
  return FromHome(_server.TextOf("data/save", {{"state", state}}, name), player);
}

void HonestCrowd::Begin(int number) {
  Phone& phone = _phones[number];
  const bool isDownloading = number % 10 == 0;
  const std::string call =
      number % 10 == 1 ? SaveOf(number, ++phone.Saves)
                       : FromHome(isDownloading ? Download : _server.TextOf("session/time", {}, ""), number);
  const std::size_t said = isDownloading ? call.size() : call.size() - 10;
  phone.Rest = call.substr(said);
  phone.Began = Clock::now();
  try {
    phone.Caller = std::make_unique<RudeCaller>(_server.Address());
    phone.Caller->Say(call.substr(0, said));
  } catch (const std::runtime_error&) {
    phone.Caller = nullptr;
  }
}

void HonestCrowd::Finish(int number) {
  const Phone& phone = _phones[number];
  if (phone.Caller) phone.Caller->Say(phone.Rest);
  const std::string reply = phone.Caller ? phone.Caller->Hear() : "";
  // On a busy machine its turn may come when the server has rightly given it up.
  constexpr double Patience = 20;
  const bool isLost = !IsOk(reply) || !reply.ends_with('}');
  _lostCalls += isLost && SecondsSince(phone.Began) < Patience;
}

// Each call lasts about ten seconds, as on a bad line.
void HonestCrowd::CallInTurns() {
  for (int phone = 0; !_hasEnded; phone = (phone + 1) % Phones) {
    Finish(phone);
    Begin(phone);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

void HonestCrowd::AskForTime() {
  const std::string time = _server.TextOf("session/time", {}, "");
  do {
    const auto start = Clock::now();
    // Who hears nothing has waited for too long in any case.
    constexpr double Lost = 20;
    _timeCalls.push_back(IsOk(Ask(_server, time)) ? SecondsSince(start) : Lost);
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  } while (!_hasEnded || _timeCalls.size() < FewestTimeCalls);
}

void HonestCrowd::SaveWithoutPause() {
  for (int time = 1; !_hasEnded; time++) {
    const std::string save = SaveOf(Phones, time);
    const auto start = Clock::now();
    _lostCalls += !IsOk(Ask(_server, save));
    _slowestSave = std::max(_slowestSave, SecondsSince(start));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
}

void HonestCrowd::End() {
  _hasEnded = true;
  if (_asker.joinable()) _asker.join();
  if (_saver.joinable()) _saver.join();
  if (_callers.joinable()) _callers.join();
}

}  // namespace Tools::Lab
