# The rooms of the house, each with the rooms it stands on. A sub-folder that is a room of its own comes first.
find_library(DEFLATE deflate REQUIRED)
find_library(SIMDJSON simdjson REQUIRED)

folder(engine/core LIBRARIES Threads::Threads)
folder(engine/tasks USES engine/core)
folder(engine/fields USES engine/core)
folder(engine/math USES engine/fields)
folder(base USES engine/fields engine/tasks)
