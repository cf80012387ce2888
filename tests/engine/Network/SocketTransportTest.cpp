#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/Core/Expenses.h"
#include "engine/Network/NetworkTime.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Routines/Workers.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tests/support/NetworkTest.h"
#include "tests/support/TimePackets.h"

namespace Engine {
namespace {

// A socket on a free loopback port.
struct Peer {
  explicit Peer(int type) : Socket(socket(AF_INET, type, 0)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    EXPECT_EQ(bind(Socket, reinterpret_cast<sockaddr*>(&address), size), 0);
    getsockname(Socket, reinterpret_cast<sockaddr*>(&address), &size);
    Port = ntohs(address.sin_port);
    if (type == SOCK_STREAM) listen(Socket, 4);
  }
  ~Peer() {
    shutdown(Socket, SHUT_RDWR);
    if (Thread.joinable()) Thread.join();
    close(Socket);
  }

  std::string Url() const { return "http://127.0.0.1:" + std::to_string(Port) + "/"; }
  // Each caller gets the next of these as it stands.
  void Answer(std::vector<std::string> replies) {
    if (Thread.joinable()) Thread.join();
    Thread = std::thread([this, replies] {
      for (const std::string& reply : replies) {
        const int caller = accept(Socket, nullptr, nullptr);
        char request[4096];
        const ssize_t count = recv(caller, request, sizeof request, 0);
        Heard.emplace_back(request, std::max<ssize_t>(count, 0));
        std::this_thread::sleep_for(Thinking);
        if (count > 0) send(caller, reply.data(), reply.size(), MSG_NOSIGNAL);
        close(caller);
      }
    });
  }

  int Socket;
  std::uint16_t Port = 0;
  std::chrono::milliseconds Thinking{0};
  std::thread Thread;
  std::vector<std::string> Heard;
};

struct SocketTransportTest : NetworkTest<SocketTransport> {
  HttpResponse FetchFrom(std::vector<std::string> replies) {
    Peer peer(SOCK_STREAM);
    peer.Answer(std::move(replies));
    return Fetch({.Url = peer.Url(), .MostBytes = 10});
  }
};

TEST_F(SocketTransportTest, FollowsARedirectAndKeepsOnlyTheLastReplysHeaders) {
  const HttpResponse response = FetchFrom(
      {"HTTP/1.0 302 Found\r\nLocation: /new\r\nContent-Encoding: gzip\r\nContent-Length: 0\r\n\r\n",
       "HTTP/1.0 200 OK\r\nlast-modified:  Monday \r\n\r\nhay"});
  EXPECT_EQ(response.Body, "hay") << response.Reason;
  EXPECT_EQ(response.LastModified, "Monday");
}

TEST_F(SocketTransportTest, CountsTheTimeOfTheWayButNotHowLongTheServerThinks) {
  const std::int64_t before = Expenses::Transfers;
  Expenses::Sum elapsed;
  Peer peer(SOCK_STREAM);
  peer.Thinking = std::chrono::milliseconds(50);
  peer.Answer({"HTTP/1.0 200 OK\r\n\r\nhay"});
  {
    const Expenses::Timing timing(elapsed);
    EXPECT_TRUE(Fetch({.Url = peer.Url()}).IsOk());
  }
  EXPECT_GT(Expenses::Transfers, before);
  EXPECT_LE(Expenses::Transfers - before, elapsed - std::chrono::nanoseconds(peer.Thinking).count());
}

TEST_F(SocketTransportTest, ARedirectedPostStaysOneAndNoOtherServerHearsItOrASecret) {
  Peer safe(SOCK_STREAM), other(SOCK_STREAM);
  const auto ask = [&](HttpMethod method, const std::string& location, std::vector<std::string> more) {
    more.insert(more.begin(),
                "HTTP/1.0 301 Moved\r\nLocation: " + location + "\r\nContent-Length: 0\r\n\r\n");
    safe.Answer(std::move(more));
    const int status =
        Fetch({.Method = method, .Url = safe.Url(), .Authorization = "hush", .Body = "hay"}).Status;
    safe.Thread.join();
    return status;
  };
  EXPECT_EQ(ask(HttpMethod::Post, "/new", {"HTTP/1.0 200 OK\r\n\r\n"}), 200);
  EXPECT_THAT(safe.Heard.at(1), testing::AllOf(testing::StartsWith("POST /new"), testing::HasSubstr("hush"),
                                               testing::EndsWith("hay")));
  EXPECT_EQ(ask(HttpMethod::Post, other.Url(), {}), 301);

  other.Answer({"HTTP/1.0 200 OK\r\n\r\n"});
  EXPECT_EQ(ask(HttpMethod::Get, other.Url(), {}), 200);
  other.Thread.join();
  EXPECT_THAT(other.Heard, testing::ElementsAre(testing::AllOf(testing::StartsWith("GET"),
                                                               testing::Not(testing::HasSubstr("hush")))));
}

TEST_F(SocketTransportTest, RefusesRepliesThatAreCutShortOrTooLongAndAddressesOfOtherKinds) {
  EXPECT_EQ(FetchFrom({"HTTP/1.0 200 OK\r\nContent-Length: 9\r\n\r\nhay"}).Failure, HttpFailure::Damaged);
  EXPECT_EQ(FetchFrom({"HTTP/1.0 200 OK\r\n\r\nhay and straw"}).Failure, HttpFailure::TooLarge);
  EXPECT_EQ(FetchFrom({"HTTP/1.0 404 Gone\r\n\r\n"}).Status, 404);
  const std::string closed = Peer(SOCK_STREAM).Url();
  EXPECT_EQ(Fetch({.Url = closed}).Failure, HttpFailure::NoConnection);

  const TemporaryFolder folder;
  const std::string file = "file://" + folder.Write("secret", "secret").string();
  EXPECT_THAT(Fetch({.Url = file}).Reason, testing::HasSubstr("Unsupported protocol"));
  EXPECT_THAT(FetchFrom({"HTTP/1.0 302 Found\r\nLocation: ftp://127.0.0.1:1/\r\n\r\n"}).Reason,
              testing::HasSubstr("Unsupported protocol"));
}

TEST_F(SocketTransportTest, TakesNetworkTimeOnlyFromTheHostThatWasAsked) {
  Peer host(SOCK_DGRAM);
  const Peer stranger(SOCK_DGRAM);
  host.Thread = std::thread([&] {
    sockaddr caller{};
    socklen_t size = sizeof caller;
    char question[100];
    const ssize_t length = recvfrom(host.Socket, question, sizeof question, 0, &caller, &size);
    EXPECT_EQ(std::string(question, length), "\x1B" + std::string(47, '\0'));
    sendto(stranger.Socket, TimePacket(NetworkTimeOf1970 + 666).data(), 48, 0, &caller, size);
    sendto(host.Socket, TimePacket(NetworkTimeOf1970 + 7).data(), 48, 0, &caller, size);
  });
  EXPECT_EQ(Await(NetworkTime::Query("127.0.0.1", host.Port)), 7);
}

// It would run into the test's time limit if any of them waited for the peers.
TEST(SocketTransport, SilentPeersHoldUpNeitherFramesNorTheEnd) {
  const Peer web(SOCK_STREAM);
  const Peer clock(SOCK_DGRAM);
  const Lifetime owner;
  SocketTransport transport;
  Workers workers(false);
  transport.Send(owner, HttpRequest{.Url = web.Url(), .Timeout = 1000}, [](auto) { ADD_FAILURE(); });
  transport.Send(owner, Datagram{"127.0.0.1", clock.Port, "?", 1000}, [](auto) { ADD_FAILURE(); });
  char question = 0;
  EXPECT_EQ(recv(clock.Socket, &question, 1, 0), 1);
  workers.Deliver();
}

}  // namespace
}  // namespace Engine
