#include "net/protocol/sfc_critical_retry.h"

#include <algorithm>
#include <charconv>

#include "base/support/crc.h"
#include "engine/core/log.h"
#include "net/protocol/errors.h"
#include "net/protocol/packet.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr std::string_view CHANNEL = "OrvexNet.Framework.Sfc.CriticalRetry";
constexpr std::string_view EXTENSION = ".dat";
constexpr size_t NUMBER_SIZE = 4;
constexpr int MOST_LOSSES = 4;

void AppendLittleEndian(std::vector<uint8_t>& bytes, uint32_t number) {
  for (size_t i = 0; i < NUMBER_SIZE; i++) bytes.push_back(uint8_t(number >> (8 * i)));
}

uint32_t ReadLittleEndian(std::span<const uint8_t> bytes) {
  uint32_t number = 0;
  for (size_t i = 0; i < NUMBER_SIZE; i++) number |= uint32_t(bytes[i]) << (8 * i);
  return number;
}

struct SavedFile {
  int64_t Number;
  std::string Name;
};

// The oldest first: numbers only grow.
std::vector<SavedFile> FilesOf(const IDirectory& directory) {
  std::vector<SavedFile> files;
  for (const std::string& name : directory.Scan(FileType::File)) {
    if (!name.ends_with(EXTENSION)) continue;
    int64_t number = 0;
    std::from_chars(name.data(), name.data() + name.size(), number);
    files.push_back({number, name});
  }
  std::stable_sort(files.begin(), files.end(), [](auto& a, auto& b) { return a.Number < b.Number; });
  return files;
}

void TryRemove(const IDirectory& directory, const std::string& fileName) {
  try {
    directory.Remove(fileName);
  } catch (const Engine::FileError& error) {
    Engine::LogWarning(CHANNEL, std::string("A saved request can't be removed: ") + error.what());
  }
}

}  // namespace

std::string EncodeSavedRequest(SfcRequest& request) {
  request.Hash = "";
  const std::string& id = request.Id();
  std::vector<uint8_t> bytes;
  AppendLittleEndian(bytes, uint32_t(id.size()));
  bytes.insert(bytes.end(), id.begin(), id.end());
  SfcWriter(bytes).WriteValue(Engine::New<GameServerMap>(MakePacket(id, SfcSerializer::ToMap(request))));
  AppendLittleEndian(bytes, Orvex::Crc::Calculate(bytes));
  return {bytes.begin(), bytes.end()};
}

Ptr<SfcRequest> DecodeSavedRequest(std::string_view content) {
  const std::span bytes(reinterpret_cast<const uint8_t*>(content.data()), content.size());
  if (bytes.size() < 2 * NUMBER_SIZE) return nullptr;
  const auto checked = bytes.first(bytes.size() - NUMBER_SIZE);
  if (Orvex::Crc::Calculate(checked) != ReadLittleEndian(bytes.last(NUMBER_SIZE))) return nullptr;
  const size_t idSize = ReadLittleEndian(checked);
  if (idSize > checked.size() - NUMBER_SIZE) return nullptr;
  try {
    const Packet packet = DeserializePacket(checked.subspan(NUMBER_SIZE + idSize), PacketSource::Client);
    const auto command = packet.Payload.As<Command>();
    return command ? command->Payload.As<SfcRequest>() : nullptr;
  } catch (const Engine::Error& error) {
    Engine::LogWarning(CHANNEL, std::string("A saved request can't be read: ") + error.what());
    return nullptr;
  }
}

SfcCriticalRetry::SfcCriticalRetry(Ptr<DeviceInformation> device,
                                   Ptr<ApplicationDirectoryManager> directories,
                                   Ptr<SessionInformation> session, Ptr<SfcRequestManager> requests)
    : _device(std::move(device)),
      _directories(std::move(directories)),
      _session(std::move(session)),
      _requests(std::move(requests)) {}

Ptr<IDirectory> SfcCriticalRetry::Directory() const {
  return _directories->Get(PathType::UserPersistent, PathContext::CriticalRetry);
}

void SfcCriticalRetry::Save(const Ptr<SfcRequest>& request) {
  if (!request->IsCritical() || request->Retry == SfcRequest::RetryState::Critical) return;
  const Ptr<IDirectory> directory = Directory();
  if (directory == NullDirectory::Instance()) throw Engine::InvalidOperation("Directory is unset.");
  const std::string content = EncodeSavedRequest(*request);
  try {
    // Sequence ids begin again with each run, so a file takes the number after the last one in the folder.
    const std::vector<SavedFile> files = FilesOf(*directory);
    const int64_t number = files.empty() ? 1 : files.back().Number + 1;
    const char* level = request->CriticalLevel() == CriticalLevel::High ? "High" : "Low";
    const std::string name = std::to_string(number) + "-" + level + std::string(EXTENSION);
    // The main thread doesn't wait for the disk: the file is for the end of the process, not of the machine.
    directory->Write(name, content, Engine::Flush::Later);
    _saved.push_back({request, directory, name});
  } catch (const Engine::FileError& error) {
    Engine::LogWarning(CHANNEL, "\"" + request->Id() + "\" leaves without being saved: " + error.what());
  }
}

void SfcCriticalRetry::OnEnded(const Ptr<SfcRequest>& request, const Answer& answer) {
  // On a dead line every request runs out of time.
  const bool mayBeUnheard =
      !answer.IsSuccessful() && (request->IsCancelled || Is<Engine::TimeoutError>(answer.Failure()));
  if (!mayBeUnheard) Remove(request);
}

void SfcCriticalRetry::Remove(const Ptr<SfcRequest>& request) {
  const auto isIts = [&request](const SavedRequest& saved) { return saved.Request == request; };
  const auto saved = std::find_if(_saved.begin(), _saved.end(), isIts);
  if (saved == _saved.end()) return;
  TryRemove(*saved->Directory, saved->FileName);
  _saved.erase(saved);
}

bool SfcCriticalRetry::IsOnItsWay(const std::string& fileName) const {
  return std::any_of(_saved.begin(), _saved.end(),
                     [&fileName](const SavedRequest& saved) { return saved.FileName == fileName; });
}

// Lesser requests of a device that the player has left since then.
bool SfcCriticalRetry::IsOutdated(SfcRequest& request) const {
  return request.CriticalLevel() == CriticalLevel::Low && _session->LastDeviceUid() != _device->DeviceUid();
}

Task<> SfcCriticalRetry::Retry(std::shared_ptr<SfcCriticalRetry> self) {
  co_await self->_turn.AcquireAsync();
  const Orvex::AsynchronousMutex::Holder turn(self->_turn);
  // The files of requests that were cancelled or lost are all that is left of them.
  std::erase_if(self->_saved, [](const SavedRequest& saved) { return !saved.Request->Continue(); });
  const Ptr<IDirectory> directory = self->Directory();
  const std::optional<int64_t> account = self->_session->AccountId();
  SfcCriticalRetryArgs args;
  for (const SavedFile& file : FilesOf(*directory)) {
    // Another account's session is no place for them.
    if (self->_session->AccountId() != account) break;
    if (self->IsOnItsWay(file.Name)) continue;
    Ptr<SfcRequest> request;
    try {
      request = DecodeSavedRequest(directory->Read(file.Name).value_or(""));
    } catch (const Engine::FileError& error) {
      Engine::LogWarning(CHANNEL, std::string("A saved request waits for the next time: ") + error.what());
      continue;
    }
    const bool isWanted =
        request && request->IsCritical() && request->IsValid() && !self->IsOutdated(*request);
    const Outcome outcome = isWanted ? co_await Replay(self, request) : Outcome::GivenUp;
    if (request) (outcome == Outcome::Answered ? args.SentRequests : args.SkippedRequests).push_back(request);
    int& losses = self->_losses[{account, file.Name}];
    if (outcome == Outcome::Unheard || (outcome == Outcome::Lost && ++losses < MOST_LOSSES)) continue;
    self->_losses.erase({account, file.Name});
    TryRemove(*directory, file.Name);
  }
  if (!args.SentRequests.empty() || !args.SkippedRequests.empty()) self->CriticalRetriesSent.Raise(args);
}

Task<SfcCriticalRetry::Outcome> SfcCriticalRetry::Replay(std::shared_ptr<SfcCriticalRetry> self,
                                                         Ptr<SfcRequest> request) {
  request->SequenceId = SfcRequest::SEQUENCE_ID_UNSET;
  request->Retry = SfcRequest::RetryState::Critical;
  try {
    const Answer answer = self->_requests->SendAsync(request);
    co_await answer;
    co_return Outcome::Answered;
  } catch (const Engine::Error&) {
  }
  if (!request->IsCancelled) co_return Outcome::GivenUp;
  co_return request->TimeSent == Orvex::MonotonicTime() ? Outcome::Unheard : Outcome::Lost;
}

}  // namespace OrvexNet
