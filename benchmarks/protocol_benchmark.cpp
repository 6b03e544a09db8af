// What it costs to write and read a typical command, beside copying and hashing its bytes: at most three
// times that.
#include <benchmark/benchmark.h>
#include <openssl/evp.h>
#include <time.h>

#include "engine/fields/fields.h"
#include "net/protocol/frame.h"
#include "net/protocol/messages.h"
#include "net/protocol/packet.h"
#include "net/protocol/protocol_fixture.h"
#include "net/protocol/request_hash.h"
#include "net/protocol/sfc_protocol_decorator.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {
namespace {

// The default values are the message itself: ResponseBytes sets only the common fields, and
// whatever is changed here changes the size that both the yardstick and DecodeResponse work on.
struct MoveResponse : SfcResponse {
  void Describe(Engine::Fields& fields) override {
    fields("xp", Experience);
    fields("lvl", Level);
    fields("rw", Rewards);
    fields("g", CreatureId);
    SfcResponse::Describe(fields);
  }
  int64_t Experience = 123'456;
  int32_t Level = 14;
  std::vector<int32_t> Rewards = {1, 2, 3, 4, 5};
  std::string CreatureId = "7f3c0d7e-51f8-4c2a-9a3e-0c4f4ab1a9d2";
};
struct MoveRequest : SfcRequestFor<MoveResponse> {
  void Describe(Engine::Fields& fields) override {
    fields("lat", Latitude);
    fields("lng", Longitude);
    fields("cid", CreatureId);
    fields("its", Items);
    fields("kts", Time);
    fields("mode", Mode);
    SfcRequestFor::Describe(fields);
  }
  int64_t Latitude = 455'017'000, Longitude = -735'673'000;
  std::string CreatureId = "7f3c0d7e-51f8-4c2a-9a3e-0c4f4ab1a9d2";
  std::vector<std::string> Items = {"potion_small", "bait_silver", "incubator_3"};
  int64_t Time = 1'700'000'000'000;
  std::string Mode = "explore";
};
// ResponseBytes and HashRequest repeat this id as a literal, so a new one has to be entered there
// too.
const SfcCommand<MoveRequest> MOVE("bench.move");

// Gives the yardstick a complete request. The hash is 32 letters, as long as an MD5 digest in hex
// (16 bytes of two digits each), so the size is right without computing one.
std::vector<uint8_t> RequestBytes() {
  const auto request = Engine::New<MoveRequest>();
  request->SequenceId = 1234;
  request->Hash = std::string(32, 'a');
  std::vector<uint8_t> bytes;
  Serialize(Packet(Engine::New<Command>(request->Id(), request)), bytes);
  return bytes;
}
std::vector<uint8_t> ResponseBytes() {
  const auto response = Engine::New<MoveResponse>();
  response->Ok = true;
  response->SequenceId = 1234;
  std::vector<uint8_t> bytes;
  Serialize(Packet(Engine::New<Command>("bench.move", response)), bytes);
  return bytes;
}

// The yardstick: the digest is the one that requests carry.
void CopyAndHash(benchmark::State& state, const std::vector<uint8_t>& bytes) {
  // Room for the longest digest that OpenSSL knows; MD5 fills only the first 16 bytes.
  unsigned char digest[EVP_MAX_MD_SIZE];
  for (auto _ : state) {
    // Copied anew in each iteration, because the copying is half of the yardstick. The digest is
    // then taken from the copy, so the copy is really used.
    const std::vector<uint8_t> copy = bytes;
    EVP_Digest(copy.data(), copy.size(), digest, nullptr, EVP_md5(), nullptr);
    benchmark::DoNotOptimize(digest);
  }
  state.SetBytesProcessed(state.iterations() * bytes.size());
}
void CopyAndHashRequest(benchmark::State& state) { CopyAndHash(state, RequestBytes()); }
void CopyAndHashResponse(benchmark::State& state) { CopyAndHash(state, ResponseBytes()); }
BENCHMARK(CopyAndHashRequest);
BENCHMARK(CopyAndHashResponse);

// The request and its id are made once; the loop pays for turning the fields into a map, wrapping
// them in a packet and encoding the frame. The hash is only a filler here, as HashRequest measures
// that part by itself.
void EncodeRequest(benchmark::State& state) {
  MoveRequest request;
  request.SequenceId = 1234;
  request.Hash = std::string(32, 'a');
  const std::string id = request.Id();
  for (auto _ : state) benchmark::DoNotOptimize(EncodeFrame(MakePacket(id, SfcSerializer::ToMap(request))));
}
BENCHMARK(EncodeRequest);

void DecodeResponse(benchmark::State& state) {
  const std::vector<uint8_t> bytes = ResponseBytes();
  for (auto _ : state) benchmark::DoNotOptimize(DeserializePacket(bytes, PacketSource::Server));
}
BENCHMARK(DecodeResponse);

// The map is built before the loop, so that only GenerateHash is timed and not the walk over the
// fields.
void HashRequest(benchmark::State& state) {
  MoveRequest request;
  request.SequenceId = 1234;
  const auto fields = SfcSerializer::ToMap(request);
  for (auto _ : state)
    benchmark::DoNotOptimize(GenerateHash(*fields, "bench.move", "a salt of the session", "words"));
}
BENCHMARK(HashRequest);

// --- Whole requests over loopback: 5,000 a second with the main thread busy for less than a tenth of the
// time, which is 20 microseconds of it for each

double MainThreadSeconds() {
  // Counts the processor time of the calling thread alone: neither its sleep nor the work of other
  // threads is in it. Both readings must therefore come from the same thread.
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

void RequestsOverLoopback(benchmark::State& state) {
  constexpr size_t AT_ONCE = 100;
  ProtocolFixture fixture;
  TestServer server(fixture);
  const auto decorator =
      Engine::New<SfcProtocolDecorator>(fixture.Clients, fixture.Sockets, fixture.Behavior, fixture.Pending);
  fixture.RunUntilDone(decorator->ConnectAsync("localhost", server.Port(), false));
  decorator->SetSalt("a salt of the session");
  int64_t sent = 0;
  // Read after connecting, so that the set-up isn't charged to the requests.
  const double before = MainThreadSeconds();
  for (auto _ : state) {
    // Tops up to 100 waiting requests: if the last turn answered 30, then 30 new ones go out. The
    // loop ends because each queued request raises the count of Pending.
    while (fixture.Pending->Count() < AT_ONCE) {
      const auto request = Engine::New<KeepAliveRequest>();
      request->SequenceId = ++sent;
      decorator->EnqueueRequest(Engine::New<PendingRequest>(request));
    }
    // As a frame does: one turn, then the rest of the frame's time for others.
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    fixture.Main.RunOneTurn();
  }
  // What still waits isn't answered: with 5,100 sent and 100 pending, 5,000 count. If the main
  // thread was busy for 0.05 seconds meanwhile, each cost it 10 microseconds.
  const double answered = double(sent) - double(fixture.Pending->Count());
  state.counters["requests"] = benchmark::Counter(answered, benchmark::Counter::kIsRate);
  state.counters["main_thread_us_each"] = (MainThreadSeconds() - before) / answered * 1e6;
  decorator->Disconnect(nullptr);
}
// The rate is divided by the time measured. Processor time would leave out the sleep in each
// iteration and make the rate far too high.
BENCHMARK(RequestsOverLoopback)->UseRealTime();

}  // namespace
}  // namespace OrvexNet
