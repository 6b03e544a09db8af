// Feeds the session protocol with bytes as a hostile server would: split anywhere, in frames of any kind.
// Run it with tools/fuzz/run frame_decoder.
#include <algorithm>
#include <cstdlib>

#include "engine/core/error.h"
#include "net/protocol/frame.h"
#include "net/protocol/packet.h"

using namespace OrvexNet;

namespace {

// What was read must be written and read again as the same bytes.
void CheckRoundTrip(std::span<const uint8_t> body) {
  const SessionValue value = SfcReader(body).ReadValue();
  std::vector<uint8_t> written, again;
  SfcWriter(written).WriteValue(value);
  SfcWriter(again).WriteValue(SfcReader(written).ReadValue());
  if (written != again) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (size == 0) return 0;
  // The first byte says in what pieces the rest arrives.
  const size_t piece = data[0] + 1;
  std::span<const uint8_t> rest(data + 1, size - 1);
  FrameDecoder frames(1 << 20);
  try {
    while (!rest.empty()) {
      const auto arrived = rest.first(std::min(piece, rest.size()));
      rest = rest.subspan(arrived.size());
      frames.Add(arrived);
      while (const auto body = frames.Next()) {
        try {
          CheckRoundTrip(*body);
          DeserializePacket(*body, PacketSource::Client);
          DeserializePacket(*body, PacketSource::Server);
        } catch (const Engine::Error&) {
        }
      }
    }
  } catch (const Engine::Error&) {
  }
  return 0;
}
