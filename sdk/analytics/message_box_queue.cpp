/*
 * Keeps boxes in sending order, each with a file if the disk took it and with its contents in
 * memory while there is room. Load rebuilds the list from the folder; Enqueue appends; Peek shows
 * the front box, fetching it from disk if need be, and Dequeue or MoveToEnd then clears the way
 * for the next. An entry without a Box must be a stored one, since Reload can bring it back only
 * from its file.
 */
#include "sdk/analytics/message_box_queue.h"

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "engine/core/error.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova::Analytics {

namespace {

namespace fs = std::filesystem;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.AnalyticsSdk.MessageBoxQueue");
  return log;
}

}  // namespace

MessageBoxQueue::MessageBoxQueue(Engine::Folder folder, Limits limits, AnalyticsStatus& status)
    : _folder(std::move(folder)), _limits(limits), _status(status) {
  Load();
}

void MessageBoxQueue::Load() {
  std::vector<std::pair<fs::file_time_type, Entry>> found;
  try {
    for (const std::string& file : _folder.List()) {
      const fs::path path = _folder.PathOf(file);
      // Only name, time and size are taken here; the contents wait for Reload. If listing fails
      // midway, the files found so far are kept.
      found.push_back({fs::last_write_time(path), {file, fs::file_size(path), true}});
    }
  } catch (const std::exception&) {
    Report("There was a problem retrieving list of MessageBox id from storage");
  }
  // Oldest first, and files with equal times keep the order of the listing.
  std::ranges::stable_sort(found, {}, [](const auto& one) { return one.first; });
  for (auto& [time, entry] : found) {
    _storedBytes += entry.Size;
    _boxes.push_back(std::move(entry));
  }
}

bool MessageBoxQueue::Store(const AvroMessageBox& box) {
  // The new box itself is not counted: with a limit of 100 and 99 stored, a box of 10 is still
  // written, and the next is refused.
  if (_storedBytes >= _limits.StorageBytes) {
    // Reported only on the change from Available to Full, not for each box refused afterwards.
    if (_status.Storage() == AnalyticsStatusStorage::Available)
      Report("MessageBox storage exceeded maximum allowed, loss of MessageBoxes likely.");
    _status.SetStorage(AnalyticsStatusStorage::Full);
    return false;
  }
  try {
    _folder.Write(box.Id, {reinterpret_cast<const char*>(box.AvroBytes.data()), box.AvroBytes.size()});
  } catch (const Engine::FileError&) {
    // The flag mutes repeated reports until a write succeeds again.
    if (!std::exchange(_isFailing, true)) Report("There was a problem persisting MessageBox file " + box.Id);
    return false;
  }
  _isFailing = false;
  _storedBytes += box.AvroBytes.size();
  return true;
}

size_t MessageBoxQueue::CountInMemory() const {
  return size_t(std::ranges::count_if(_boxes, [](const Entry& entry) { return entry.Box.has_value(); }));
}
void MessageBoxQueue::TellMemory() {
  const bool isFull = int64_t(CountInMemory()) >= _limits.BoxesInMemory;
  _status.SetMemory(isFull ? AnalyticsStatusMemory::Full : AnalyticsStatusMemory::Available);
}

void MessageBoxQueue::Enqueue(AvroMessageBox box) {
  const bool isStored = Store(box);
  // Id and size are copied before the next line moves the box away.
  Entry entry{box.Id, box.AvroBytes.size(), isStored};
  // With memory full, a stored box is queued without its contents, and one that is not stored is
  // dropped below.
  if (int64_t(CountInMemory()) < _limits.BoxesInMemory) entry.Box = std::move(box);
  if (entry.Box || isStored) _boxes.push_back(std::move(entry));
  TellMemory();
}

AvroMessageBox* MessageBoxQueue::Peek() {
  if (!_boxes.empty() && !_boxes.front().Box) Reload();
  // Reload either fills the front entry or erases it and tries the next, so a list that is not
  // empty has a Box at its front.
  return _boxes.empty() ? nullptr : &*_boxes.front().Box;
}

// The first ones.
void MessageBoxQueue::Reload() {
  // At least one, or Peek would find no Box at the front. Boxes already in memory count as loaded
  // too.
  const int32_t wanted = std::max(_limits.BoxesToReload, 1);
  auto entry = _boxes.begin();
  for (int32_t loaded = 0; entry != _boxes.end() && loaded < wanted;) {
    try {
      if (!entry->Box) {
        const std::string bytes = _folder.Read(entry->Id);
        entry->Box = AvroMessageBox{entry->Id, {bytes.begin(), bytes.end()}};
      }
      loaded++, entry++;
    } catch (const Engine::FileError&) {
      // The others must not wait for it.
      const std::string id = entry->Id;
      // Must come before the erase, which destroys the entry that Forget reads.
      Forget(*entry);
      entry = _boxes.erase(entry);
      Report("There was a problem reading MessageBox file " + id);
    }
  }
  TellMemory();
}

void MessageBoxQueue::Dequeue() {
  if (_boxes.empty()) return;
  Forget(_boxes.front());
  _boxes.pop_front();
  TellMemory();
}

void MessageBoxQueue::Forget(Entry& entry) {
  if (!entry.IsStored) return;
  try {
    _folder.Delete(entry.Id);
  } catch (const Engine::FileError&) {
    Report("An error occurred deleting MessageBox file " + entry.Id);
  }
  // The minimum keeps the unsigned total from wrapping below zero.
  _storedBytes -= std::min(_storedBytes, entry.Size);
  if (_storedBytes < _limits.StorageBytes) _status.SetStorage(AnalyticsStatusStorage::Available);
}

void MessageBoxQueue::MoveToEnd() {
  if (_boxes.empty()) return;
  _boxes.splice(_boxes.end(), _boxes, _boxes.begin());
  // The next run goes by the times of the files.
  Entry& last = _boxes.back();
  if (!last.IsStored) return;
  // Frees room for the boxes that are now in front, and ends the life of what Peek returned. A box
  // without a file has left already, as this is its only copy.
  last.Box.reset();
  std::error_code ignored;
  fs::last_write_time(_folder.PathOf(last.Id), fs::file_time_type::clock::now(), ignored);
}

void MessageBoxQueue::Report(const std::string& message) {
  // The exception is null when no catch block is running, as when Store reports full storage.
  Log().Error(message, std::current_exception());
  QueueError.Raise(message);
}

}  // namespace Kestova::Analytics
