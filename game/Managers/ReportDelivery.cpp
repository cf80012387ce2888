/*
 * Posts the service log's unsent entries in batches, to the address that the consent rules name.
 * One routine does the sending, and a change of consent stops it or starts it again.
 */
#include "game/Managers/ReportDelivery.h"

#include "engine/Network/Network.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/ServiceLog.h"
#include "game/Online/Backoff.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ReportDelivery> RegisteredReportDelivery;

constexpr float SecondsBetweenBatches = 10;

}  // namespace

void ReportDelivery::OnBootupStarted() {
  // Without a recipient or a log at this point nothing is subscribed either, so a later change of
  // consent does not start the sending.
  if (!Consent::IsNamed(Consent::Recipient::Reports) || !ServiceLog::Exists()) return;
  ServiceLog::Current().KeepUnsent();
  _sending = StartRoutine(SendBatches());
  // What is on its way stays behind, too.
  Consent::OnChanged.Subscribe(*this, [this] {
    if (!ServiceLog::IsWanted()) return _sending.Stop();
    if (!_sending.IsRunning()) _sending = StartRoutine(SendBatches());
  });
}

Engine::Routine<> ReportDelivery::SendBatches() {
  Backoff backoff;
  while (true) {
    co_await Engine::Seconds(SecondsBetweenBatches);
    // TakeUnsent hands the entries over to this batch, which is posted again after each failure,
    // once the backoff is over. If the address becomes empty, the batch is dropped and the loop
    // goes on to the next.
    Engine::HttpRequest batch{.Method = Engine::HttpMethod::Post,
                              .ContentType = "application/x-ndjson",
                              .Body = ServiceLog::Current().TakeUnsent()};
    // The service of the region's law may have changed its mind.
    while (!batch.Body.empty() && !(batch.Url = Consent::AddressOf(Consent::Recipient::Reports)).empty()) {
      const Engine::HttpResponse reply = co_await Engine::Network::Fetch(batch);
      backoff.Note(!reply.IsOk());
      if (reply.IsOk()) break;
      co_await Engine::Until([&backoff] { return backoff.IsOver(); });
    }
  }
}

}  // namespace Tovra
