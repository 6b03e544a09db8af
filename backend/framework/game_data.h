// The authored data, read from the folder that ships with the client. Online options take the place of some of it, and may
// do so for some accounts only. Belongs to the server's thread.
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "backend/framework/data_set.h"
#include "backend/framework/live_event_schedule.h"
#include "backend/framework/online_options.h"

namespace Backend {

class GameData {
 public:
  explicit GameData(Engine::Folder package);

  // The folder that ships with the client.
  const Engine::Folder& Package() const { return _package; }

  const LiveEventSchedule& Schedule() const { return _schedule; }

  // What a player gets who starts his game now.
  std::shared_ptr<DataSet> Present(int64_t account = OnlineOption::EVERYBODY);
  // He does so: his client fetches this data and keeps it until it starts again, and the server's rules for him go by the
  // same.
  std::shared_ptr<DataSet> Start(int64_t account);
  // What his game started with; the present data when it hasn't since the server began.
  std::shared_ptr<DataSet> Of(int64_t account);

  // Every running server has them.
  std::optional<OnlineOptions> Options;

 private:
  const Engine::Folder _package;
  const LiveEventSchedule _schedule;
  const std::shared_ptr<DataSet> _packaged;
  // By account. Whoever has no options of his own has everybody's.
  std::map<int64_t, std::shared_ptr<DataSet>> _present, _started;
  int64_t _optionsVersion = 0;
};

}  // namespace Backend
