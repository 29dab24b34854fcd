/*
 * Fills the spoken lines of a behaviour with clips in the selected language. It finds the fields
 * through the type's description, loads them together and stores the clips only when all the loads
 * have ended. The form at the end reads and writes such a field as data.
 */
#include "presentation/audio_manager/SpokenLines.h"

#include "platform/description/Register.h"
#include "platform/tasks/Waits.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Fenn::AudioManager {

// Looks only at the members listed for the speaker's type, so lines nested inside other fields
// have to come through `more`. A type without a description gives an empty list.
static std::vector<SpokenLines*> LinesOf(Behaviour& speaker) {
    std::vector<SpokenLines*> found;
    const Type* const type = speaker.Kind().FindType();
    if (!type) return found;
    for (const Member& member : type->members)
        if (*member.form->type == typeid(SpokenLines))
            member.Change(dynamic_cast<void*>(&speaker),
                          [&](void* lines) { found.push_back(static_cast<SpokenLines*>(lines)); });
    return found;
}

// The lines lie in the memory of their speaker.
static Task<> Load(std::vector<SpokenLines*> all, CancellationToken token, std::shared_ptr<const Living>) {
    std::vector<Task<AudioClips>> loads;
    for (const SpokenLines* some : all)
        loads.push_back(LocalisedVOLoader::LoadAudioFilesAsync(some->lines, token));
    std::vector<AudioClips> loaded = co_await WhenAll(std::move(loads));
    token.ThrowIfCancelled();  // loads that are cancelled end as others do
    for (size_t i = 0; i < all.size(); ++i) all[i]->clips = std::move(loaded[i]);
}

Task<> LoadLines(Behaviour& speaker, CancellationToken token, std::vector<SpokenLines*> more) {
    std::vector<SpokenLines*> all = LinesOf(speaker);
    all.insert(all.end(), more.begin(), more.end());
    // The coroutine keeps the shared pointer for as long as it runs, so the raw pointers to the
    // speaker's fields stay valid across the wait.
    return Load(std::move(all), std::move(token), speaker.shared_from_this());
}

}  // namespace Fenn::AudioManager

namespace platform {

using Fenn::AudioManager::SpokenLines;

void Form<SpokenLines>::Read(SpokenLines& value, Reader& reader) {
    if (reader.IsNull() || reader.GetKind() == Reader::Kind::List) return platform::Read(value.lines, reader);
    // A single value becomes a list of one, so the loading code knows just one shape; Write then
    // gives it out as a list.
    value.lines.assign(1, {});
    platform::Read(value.lines.front(), reader);
}

void Form<SpokenLines>::Write(const SpokenLines& value, Writer& writer) {
    platform::Write(value.lines, writer);
}

}  // namespace platform
