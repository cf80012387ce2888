/*
 * Brings a document up to date in steps: a request for the headers alone, the download, the
 * reading on a worker, and last the storing and applying. Run is a coroutine that waits between
 * these steps, and a Reading carries the worker's outcome back to it.
 */
#include "game/Downloads/DocumentCheck.h"

#include "engine/Core/Log.h"
#include "engine/Network/Network.h"
#include "engine/Records/Json.h"
#include "engine/Routines/Workers.h"
#include "game/Util/JsonHelper.h"

namespace Tovra::DocumentCheck {
namespace {

using namespace Engine;

constexpr double ChangeTestSeconds = 10;
constexpr double DownloadSeconds = 20;

// With neither an action nor a refusal, the text is the one in use.
struct Reading {
  std::string Text;
  Apply apply;
  std::string Refusal;
};

Reading ReadUnlessKnown(std::string text, const std::optional<std::string>& inUse, const Reader& read) {
  // An empty optional equals no text, so without a text in use everything is read.
  if (text == inUse) return {};
  try {
    Apply apply = read(text);
    // The text is moved only now, because the reader looked at it through a view.
    return {.Text = std::move(text), .apply = std::move(apply)};
  } catch (const Json::Error& error) {
    return {.Refusal = JsonHelper::InvalidJsonWarning(error)};
  } catch (const std::exception& failure) {
    return {.Refusal = failure.what()};
  }
}

void WarnOfRefusal(const DocumentCopies& copies, const std::string& reason) {
  Log::Write(Log::Level::Warning, "The download of " + copies.TextKey + " was refused. " + reason);
}

}  // namespace

Routine<> Run(DocumentCopies copies, std::string url, bool forceDownload, Reader read) {
  // First, since the time of a copy that another build has stored goes with it.
  std::optional<std::string> stored = copies.StoredText();
  if (!forceDownload) {
    const HttpRequest changeTest{.Method = HttpMethod::Head, .Url = url, .Timeout = ChangeTestSeconds};
    const HttpResponse head = co_await Network::Fetch(changeTest);
    // No good answer ends the check just as an unchanged time does; the download is not tried.
    if (!head.IsOk() || head.LastModified == copies.ModifiedTime()) co_return;
  }

  const HttpRequest download{.Url = url, .Timeout = DownloadSeconds};
  HttpResponse response = co_await Network::Fetch(download);
  // These two count as a refusal of the document and are logged. Other failures end the run
  // without a warning from here.
  if (response.Failure == HttpFailure::TooLarge || response.Failure == HttpFailure::Damaged) {
    WarnOfRefusal(copies, response.Reason);
  }
  if (!response.IsOk()) co_return;

  Job job([copies, read, text = std::move(response.Body), stored = std::move(stored)]() mutable {
    // The built-in text is fetched only if no copy is stored, and on the worker.
    return ReadUnlessKnown(std::move(text), stored ? std::move(stored) : copies.BuiltInText(), read);
  });
  Reading reading = co_await job.Result();
  if (reading.apply) {
    copies.Store(std::move(reading.Text), response.LastModified);
    reading.apply();
  } else if (reading.Refusal.empty()) {
    // The same text under a new time: noting the time spares the next check the download.
    copies.SetModifiedTime(response.LastModified);
  } else {
    // The noted time stays as it was, so the next check finds a difference and downloads again.
    WarnOfRefusal(copies, reading.Refusal);
  }
}

}  // namespace Tovra::DocumentCheck
