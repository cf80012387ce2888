#include "game/Managers/ReportDelivery.h"

#include "engine/Network/Network.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/ServiceLog.h"
#include "game/LocalConfig.h"
#include "game/Online/Backoff.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ReportDelivery> RegisteredReportDelivery;

constexpr float SecondsBetweenBatches = 10;

}  // namespace

void ReportDelivery::OnBootupStarted() {
  const std::string address = LocalConfig::Instance()->GetString("reportsUrl", "");
  if (address.empty() || !ServiceLog::Exists()) return;
  ServiceLog::Current().KeepUnsent();
  StartRoutine(SendTo(address));
}

Engine::Routine<> ReportDelivery::SendTo(std::string address) {
  Backoff backoff;
  while (true) {
    co_await Engine::Seconds(SecondsBetweenBatches);
    Engine::HttpRequest batch{.Method = Engine::HttpMethod::Post,
                              .Url = address,
                              .ContentType = "application/x-ndjson",
                              .Body = ServiceLog::Current().TakeUnsent()};
    // The player may take back his consent meanwhile.
    while (!batch.Body.empty() && ServiceLog::IsWanted()) {
      const Engine::HttpResponse reply = co_await Engine::Network::Fetch(batch);
      backoff.Note(!reply.IsOk());
      if (reply.IsOk()) break;
      co_await Engine::Until([&backoff] { return backoff.IsOver(); });
    }
  }
}

}  // namespace Tovra
