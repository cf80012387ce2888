#include "engine/Network/Network.h"

#include "engine/Core/Codecs.h"
#include "engine/Core/IgnoringCase.h"
#include "engine/Core/NumberText.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Routines/Workers.h"

namespace Engine {
namespace {

bool Names(std::string_view encoding, std::string_view word) {
  for (; encoding.size() >= word.size(); encoding.remove_prefix(1)) {
    if (EqualIgnoringCase(encoding.substr(0, word.size()), word)) return true;
  }
  return false;
}

HttpResponse Unpacked(HttpResponse response, std::size_t mostBytes) {
  try {
    if (Names(response.ContentEncoding, "gzip")) {
      response.Body = Codecs::FromGzip(response.Body, mostBytes);
    } else if (Names(response.ContentEncoding, "deflate")) {
      response.Body = Codecs::FromDeflate(response.Body, mostBytes);
    }
    return response;
  } catch (const std::length_error&) {
    return HttpResponse::TooLarge(mostBytes);
  } catch (const std::runtime_error& error) {
    return HttpResponse::Failed(HttpFailure::Damaged, error.what());
  }
}

Routine<HttpResponse> Transfer(Transport* transport, HttpRequest request) {
  const double timeout = request.Timeout;
  const double deadline = Platform::Current().RealTime() + timeout;
  std::optional<HttpResponse> response;
  const Lifetime transfer;
  if (transport) {
    transport->Send(transfer, std::move(request), [&](HttpResponse given) { response = std::move(given); });
  } else {
    response = HttpResponse::Failed(HttpFailure::NoConnection, "there is no network");
  }
  co_await NextFrame();
  co_await Until([&] { return response || Clock::Current().RealTime() > deadline; });
  if (response) co_return std::move(*response);
  co_return HttpResponse::Failed(HttpFailure::TimedOut, "no reply within " + ShortestText(timeout) + " s");
}

Routine<HttpResponse> TransferAndUnpack(Transport* transport, HttpRequest request) {
  const std::size_t mostBytes = request.MostBytes;
  const bool hasBody = request.Method != HttpMethod::Head;
  Routine<HttpResponse> transfer = Transfer(transport, std::move(request));
  HttpResponse response = co_await std::move(transfer);
  if (response.Body.size() > mostBytes) co_return HttpResponse::TooLarge(mostBytes);
  if (!hasBody || response.ContentEncoding.empty()) co_return response;
  Job unpacking(
      [packed = std::move(response), mostBytes]() mutable { return Unpacked(std::move(packed), mostBytes); });
  response = co_await unpacking.Result();
  co_return response;
}

Routine<> FetchAndTell(HttpRequest request, Transport::HttpDone done) {
  HttpResponse response = co_await Network::Fetch(request);
  done(std::move(response));
}

Routine<std::optional<std::string>> ExchangeOver(Transport* transport, Datagram datagram) {
  std::optional<std::string> reply;
  bool isWaiting = transport != nullptr;
  const Lifetime exchange;
  if (transport) {
    transport->Send(exchange, std::move(datagram), [&](std::optional<std::string> given) {
      reply = std::move(given);
      isWaiting = false;
    });
  }
  co_await NextFrame();
  co_await Until([&] { return !isWaiting; });
  co_return reply;
}

}  // namespace

Routine<HttpResponse> Network::Fetch(const HttpRequest& request) {
  return TransferAndUnpack(Current()._transport, request);
}

void Network::Fetch(const Mortal& owner, HttpRequest request, Transport::HttpDone done) {
  Routines::Start(owner, FetchAndTell(std::move(request), std::move(done)));
}

Routine<std::optional<std::string>> Network::Exchange(const Datagram& datagram) {
  return ExchangeOver(Current()._transport, datagram);
}

}  // namespace Engine
