# The rooms of the house, each with the rooms it stands on. A sub-folder that is a room of its own comes first.
find_library(DEFLATE deflate REQUIRED)
find_library(SIMDJSON simdjson REQUIRED)

# engine/: our own layer under the game
folder(engine/core LIBRARIES Threads::Threads)
# Every test program is linked with it.
folder(engine/testing USES engine/core LIBRARIES GTest::gmock)
folder(engine/tasks USES engine/core)
folder(engine/fields USES engine/core)
folder(engine/math USES engine/fields)
folder(engine/files USES engine/tasks)
folder(engine/device USES engine/files)
folder(engine/web USES engine/files engine/tasks LIBRARIES CURL::libcurl OpenSSL::SSL OpenSSL::Crypto)
folder(engine/scene USES engine/math engine/tasks engine/device engine/files)

folder(engine/interface USES engine/scene engine/rendering base/values)
folder(engine/painter USES engine/interface LIBRARIES PNG::PNG Freetype::Freetype)
folder(engine/animation USES engine/scene)
folder(engine/rendering USES engine/scene)
folder(engine/physics USES engine/rendering engine/interface)
folder(engine/assets USES engine/audio engine/rendering engine/files engine/web LIBRARIES ZLIB::ZLIB PNG::PNG)
folder(engine/audio USES engine/scene)

# base/: values that the language lacks, and the base library
folder(base/values USES engine/fields engine/tasks)
folder(base/support USES base/values engine/files LIBRARIES OpenSSL::Crypto)
folder(base/tasks USES base/support engine/scene)
folder(base/toolbox USES base/values engine/animation)
folder(base/services USES base/support engine/tasks)
folder(base/json USES base/values LIBRARIES ${SIMDJSON})
folder(base/schema USES base/support)
folder(base/content USES base/json base/support)
folder(base/liveops USES base/json base/support)
folder(base/localisation USES base/json engine/files engine/scene)

# core/, events/: what nearly everything in the game uses
folder(core/diagnostics USES core events)
folder(core/country USES core events data/records/creatures net/webservices)
folder(core USES base/localisation base/support engine/interface engine/physics)
folder(events USES core)

# data/: authored data
folder(data/framework USES core base/support base/liveops base/localisation LIBRARIES ${SIMDJSON} ${DEFLATE} ZLIB::ZLIB)
# Records name each other freely, so their rooms may use each other both ways.
folder(data/records/achievements USES data/framework data/records/abilities data/records/battles data/records/creatures data/records/features data/records/resources data/records/social)
folder(data/records/abilities USES data/framework)
folder(data/records/battles USES data/framework data/records/abilities data/records/creatures data/records/resources)
folder(data/records/configuration USES data/framework)
folder(data/records/creatures USES data/framework data/records/abilities data/records/battles data/records/map data/records/resources)
folder(data/records/events USES data/framework events data/records/battles data/records/creatures data/records/features data/records/resources data/records/store)
folder(data/records/features USES data/framework net/protocol data/records/events data/records/resources data/records/settings data/records/store)
folder(data/records/map USES data/framework data/records/achievements data/records/battles data/records/creatures data/records/resources data/records/store data/records/tutorials)
folder(data/records/resources USES data/framework data/records/battles data/records/creatures data/records/map data/records/settings)
folder(data/records/settings USES data/framework data/records/battles data/records/map)
folder(data/records/social USES data/framework data/records/creatures data/records/resources data/records/store)
folder(data/records/store USES data/framework data/records/creatures data/records/resources)
folder(data/records/tutorials USES data/framework)
folder(data/records USES data/records/achievements data/records/abilities data/records/battles data/records/configuration data/records/creatures data/records/events data/records/features data/records/map data/records/resources data/records/settings data/records/social data/records/store data/records/tutorials)
folder(data/manager USES data/records net/protocol base/json core events)

# net/: the networking framework
folder(net/runtime USES base/json base/liveops base/services base/support engine/scene)
folder(net/transport USES net/runtime base/tasks LIBRARIES OpenSSL::SSL OpenSSL::Crypto)
folder(net/monitoring USES net/transport)
folder(net/protocol USES net/transport net/runtime)
folder(net/webservices USES net/protocol net/transport engine/web base/content base/json)
folder(net/auth USES net/webservices)

# commands/: the commands of the game server, an area each
folder(commands/framework USES core events net/protocol data/manager)
folder(commands/player USES net/protocol data/manager)
folder(commands/creatures USES commands/player data/records)
folder(commands/rewards USES commands/creatures content/audio content/bundles data/manager)
folder(commands/session USES commands/framework data/manager session/player)
folder(commands/news USES commands/framework session/player)
folder(commands/lab USES commands/framework session/player)

# content/: what the game shows and plays, and its texts
folder(content/audio USES core engine/audio data/framework)
folder(content/bundles USES core events base/content engine/assets data/framework)
folder(content/cdn USES core events engine/assets engine/web)
folder(content/localization USES content/bundles content/cdn base/localisation net/runtime)

# Further rooms of the game
folder(map/town USES creatures/figure)
folder(map/world USES core)
folder(battle/arena USES engine/rendering)
folder(store USES core events data/framework)
folder(creatures/figure USES data/manager engine/painter)
folder(content/made USES content/audio content/bundles creatures/figure data/manager engine/painter)
folder(creatures/stats USES core data/records)

# ui/: the frame of all screens, and the popups over them
folder(ui/shell USES core events data/manager content/audio content/bundles data/records/configuration)
folder(ui/popups/generic USES ui/popups map/world store)
folder(ui/popups USES ui/shell base/toolbox engine/painter content/bundles data/records/configuration)
folder(ui/widgets USES core events engine/animation data/manager session/player session/time ui/popups ui/shell)
folder(ui/main_menu USES engine/painter session/player ui/shell)

# features/: what fills the frame
folder(features/rewards USES commands/rewards content/audio content/bundles content/cdn content/made session/player session/states ui/shell ui/widgets)

# session/: from the start of the client to the running game
folder(session/time USES core net/protocol)
folder(session/player USES commands/creatures commands/player data/manager session/time)
folder(session/states USES core events ui/shell)
# The login starts the start-up, whose modules log in.
folder(session/startup USES session/login session/states commands/lab commands/session content/localization data/manager ui/popups/generic ui/shell)
folder(session/login USES session/startup session/states session/time commands/lab commands/news commands/session data/manager net/auth net/monitoring ui/popups/generic ui/shell)

# backend/: what the client plays against
folder(backend USES commands/creatures commands/lab commands/rewards commands/session data/manager net/auth LIBRARIES SQLite::SQLite3)

# tests/: journeys through several rooms
folder(tests/session USES backend)
folder(tests/pictures USES battle/arena map/town ui/popups ui/widgets)
folder(tests/journeys USES engine/interface engine/painter)
