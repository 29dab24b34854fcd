/*
 * Keeps the page that is painted for one texture slot of a model, and runs the commands queued for
 * it. Activate makes the page from a starting texture, AddCommand queues paint and previews apart,
 * and ExecuteCommands draws paint onto current and previews onto a fresh copy of it, then shows
 * the result on the model. Undo and Redo move stateIndex through a list of states, which are
 * brought back from stored pixels or by running stored commands again. Save and Load keep the page
 * as text in the preferences. Painting, saving and undoing do nothing until Activate has run.
 */
#include "colouring/painting/LxPaintableTexture.h"

#include "colouring/painting/LxBlit.h"
#include "colouring/painting/LxCommandFill.h"
#include "colouring/painting/LxInstances.h"
#include "colouring/painting/LxStateManager.h"
#include "platform/graphics/Boxes.h"
#include "platform/graphics/Png.h"
#include "platform/graphics/Tga.h"

PLATFORM_REGISTER(Smearcore::LxPaintableTexture)

namespace Smearcore {

Listeners<LxPaintableTexture&, LxCommand&> LxPaintableTexture::OnAddCommandGlobal() {
    return Listeners(The<Events>().addCommand);
}
Listeners<LxPaintableTexture&> LxPaintableTexture::OnInstanceAdded() {
    return Listeners(The<Events>().added);
}
Listeners<LxPaintableTexture&> LxPaintableTexture::OnInstanceRemoved() {
    return Listeners(The<Events>().removed);
}

void LxPaintableTexture::HideAllPreviews() {
    The<LxInstances<LxPaintableTexture>>().ForEach([](LxPaintableTexture& layer) { layer.HidePreview(); });
}

void LxPaintableTexture::OnEnable() {
    The<LxInstances<LxPaintableTexture>>().Add(*this);
    // The layer is in the list already when listeners hear of it, and out of the list when they
    // hear of its removal.
    The<Events>().added.Raise(*this);
    The<LxSerialization<LxPaintableTexture>>().Register(*this, hash);
}

void LxPaintableTexture::OnDisable() {
    The<LxInstances<LxPaintableTexture>>().Remove(*this);
    The<Events>().removed.Raise(*this);
}

void LxPaintableTexture::OnPause(bool isPaused) {
    // An app that is paused may be ended without OnDestroy being called, so the page is saved here
    // as well.
    if (isPaused && SavesItself()) Save();
}

void LxPaintableTexture::OnDestroy() {
    // Saving comes first, as it needs the page and does nothing once activated is false.
    if (SavesItself()) Save();
    activated = false;
    current = LxCommon::ReleaseRenderTexture(std::move(current));
    preview = LxCommon::ReleaseRenderTexture(std::move(preview));
    ClearCommands();
    ClearStates();
}

Ref<LxModel> LxPaintableTexture::Model() const {
    if (!model) model = Object().FindAbove<LxModel>();
    return model;
}

// Needs model to be set, which Activate makes sure of by calling Model() first. Settings left on
// Auto follow the starting texture, or keep the plan's defaults for filter and wrap when there is
// none.
RenderTexturePlan LxPaintableTexture::PlanFor(const platform::Texture* start) const {
    RenderTexturePlan plan{.size = {width, height}, .format = format};
    model->ScaleSize(plan.size.x, plan.size.y);
    const bool hasMips = mipMaps == MipType::Auto ? LxCommon::HasMipMaps(start) : mipMaps == MipType::On;
    plan.mips = hasMips ? Mips::All : Mips::None;

    if (filter != FilterType::Auto)
        plan.filter = filter == FilterType::Point ? Filter::Point : Filter::Bilinear;
    else if (start)
        plan.filter = start->GetFilter();

    // Indexed by the number of the WrapType, so the order here has to follow that enum.
    constexpr Wrap wraps[] = {Wrap::Repeat, Wrap::Clamp, Wrap::Mirror, Wrap::Mirror};
    if (wrapU != WrapType::Auto)
        plan.wrap = wraps[size_t(wrapU)];
    else if (start)
        plan.wrap = start->GetWrap();
    return plan;
}

void LxPaintableTexture::Activate() {
    if (activated || !Model()) return;
    // Remembered before Show puts the layer's own page in its place, so that Deactivate can give
    // it back.
    oldTexture = model->GetExistingTexture(slot);
    std::shared_ptr<platform::Texture> start = texture;
    // The layer's own texture goes before the one found on the model.
    if (!start && existing != ExistingType::Ignore) start = oldTexture;
    if (existing == ExistingType::UseAndKeep) texture = start;

    current = LxCommon::GetRenderTexture(PlanFor(start.get()));
    // Has to be set before Clear, Load and StoreState, which return at once on a layer that is not
    // activated.
    activated = true;
    Clear(start, color, UpdateMips::Yes);
    Show();
    if (SavesItself()) Load();
    modified.Raise(false);
    if (autoStoreState && The<LxStateManager>().AllStatesStored()) StoreState();
}

void LxPaintableTexture::Deactivate() {
    if (!activated) return;
    // Saved while activated is still true; after that Save would do nothing.
    if (SavesItself()) Save();
    activated = false;
    // A dummy never put its page on the model, so it has nothing to give back.
    if (!isDummy) ApplyTexture(oldTexture);
    current = LxCommon::ReleaseRenderTexture(std::move(current));
    preview = LxCommon::ReleaseRenderTexture(std::move(preview));
    ClearCommands();
    ClearStates();
}

void LxPaintableTexture::ApplyTexture(const std::shared_ptr<platform::Texture>& shown) {
    if (Model()) model->ApplyTexture(slot, shown);
}

void LxPaintableTexture::Show() {
    // The preview already contains the paint, so it is shown instead of the page and not on top of
    // it.
    if (!isDummy) ApplyTexture(preview ? preview : current);
}

void LxPaintableTexture::HidePreview() {
    if (!activated || !preview) return;
    // Only the picture goes. Preview commands that are still queued bring it back when they are
    // executed.
    preview = LxCommon::ReleaseRenderTexture(std::move(preview));
    Show();
}

void LxPaintableTexture::Clear(const std::shared_ptr<platform::Texture>& with, const Colour& tint,
                               UpdateMips updateMips) {
    if (!activated) return;
    switch (conversion) {
        case ConversionType::None:
            LxCommandReplace::Blit(current, with, tint);
            break;
        case ConversionType::Normal:
            // Normal maps take no tint.
            LxBlit::Normal(current, with);
            break;
        case ConversionType::Premultiply:
            LxBlit::Premultiply(current, with, tint);
            break;
    }
    if (updateMips == UpdateMips::Yes) current->MakeMips();
}

void LxPaintableTexture::Replace(const std::shared_ptr<platform::Texture>& with, const Colour& tint) {
    const Vector2Int size = with ? with->Size() : Vector2Int{width, height};
    // The old contents may be lost, because Clear covers the whole page right after.
    Resize(size.x, size.y, Contents::Lost);
    Clear(with, tint, UpdateMips::Yes);
}

bool LxPaintableTexture::Resize(int newWidth, int newHeight, Contents contents) {
    const Vector2Int size{newWidth, newHeight};
    if (!activated || current->Size() == size) return false;
    // Taken from the old page, so format, filter, wrap and mips stay and only the size changes.
    RenderTexturePlan plan = current->Plan();
    plan.size = size;
    const std::shared_ptr<RenderTexture> resized = LxCommon::GetRenderTexture(plan);
    if (contents == Contents::Copied) {
        LxCommandReplace::Blit(resized, current, {});
        resized->MakeMips();
    }
    // The old page is released only after it has been copied from. The model gets the new one with
    // the next Show.
    LxCommon::ReleaseRenderTexture(std::exchange(current, resized));
    return true;
}

void LxPaintableTexture::PutBack(const std::shared_ptr<platform::Texture>& pixels, Size size) {
    // Otherwise the page keeps its size and the picture is stretched to fit.
    if (size == Size::OfThePicture) Resize(pixels->Size().x, pixels->Size().y, Contents::Lost);
    LxCommandReplace::Blit(current, pixels, {});
    current->MakeMips();
}

void LxPaintableTexture::SetLocalMask(std::shared_ptr<platform::Texture> mask, LxChannel channel) {
    localMaskTexture = std::move(mask);
    localMaskChannel = channel;
}

void LxPaintableTexture::LendOriginal(LxBlendMode& blend) const {
    // Only blends that ask for it get the colour and texture that the layer starts with.
    if (!blend.TakesOriginal()) return;
    blend.Color = color;
    blend.Texture = texture;
}

Vector2 LxPaintableTexture::GetCoord(const LxHit& hit) const {
    if (coord == LxCoord::First) return hit.First();
    return coord == LxCoord::Second ? hit.Second() : Vector2();
}

// Text that cannot be parsed leaves the colour as it was.
void LxPaintableTexture::SetColor(const std::string& html) { color = Colour::Parse(html).value_or(color); }

static bool Holds(const std::vector<std::shared_ptr<LxCommand>>& commands, const LxCommand& command) {
    // Compares addresses, so an equal copy does not count as the same command.
    return std::ranges::find(commands, &command, &std::shared_ptr<LxCommand>::get) != commands.end();
}

static bool Remove(std::vector<std::shared_ptr<LxCommand>>& commands, const LxCommand& command) {
    return std::erase_if(commands, [&](const auto& queued) { return queued.get() == &command; }) > 0;
}

static void PoolAll(std::vector<std::shared_ptr<LxCommand>>& commands) {
    for (const std::shared_ptr<LxCommand>& command : commands) command->Pool();
    commands.clear();
}

void LxPaintableTexture::AddCommand(std::shared_ptr<LxCommand> command) {
    std::vector<std::shared_ptr<LxCommand>>& queue = command->Preview ? previewCommands : paintCommands;
    // The place in its queue at this moment; a later removal does not renumber the others.
    command->Index = int(queue.size());
    // Queued before the listeners are told, so that they can take it out again with ClearCommand.
    queue.push_back(command);
    addCommand.Raise(*command);
    The<Events>().addCommand.Raise(*this, *command);

    // What the listeners have made of it is what an undo has to repeat.
    if (command->Preview || undoRedo != UndoRedoType::LocalCommandCopy || !IsQueued(*command)) return;
    // Kept relative to the object, so that a rebuild can place the command where the object is by
    // then.
    const std::shared_ptr<LxCommand> local = command->SpawnCopyLocal(Place());
    local->Index = int(localCommands.size());
    localCommands.push_back(local);
}

bool LxPaintableTexture::IsQueued(const LxCommand& command) const {
    return Holds(command.Preview ? previewCommands : paintCommands, command);
}

void LxPaintableTexture::ClearCommand(LxCommand& command) {
    // The lists may hold the last references, and without this one the command could be gone
    // before Pool is called.
    const std::shared_ptr<LxCommand> kept = command.shared_from_this();
    if (Remove(previewCommands, command) || Remove(paintCommands, command) || Remove(localCommands, command))
        command.Pool();
}

void LxPaintableTexture::ClearCommands() {
    PoolAll(previewCommands);
    PoolAll(paintCommands);
    PoolAll(localCommands);
}

// Equal ones stay in the order in which they came. They nearly always are in order already.
static void SortByPriority(std::vector<std::shared_ptr<LxCommand>>& commands) {
    // An insertion sort: upper_bound puts each command behind those of equal priority. Priorities
    // 0, 2, 1 become 0, 1, 2 by one rotation, and a list in order needs no moves.
    const auto priority = [](const std::shared_ptr<LxCommand>& command) { return command->Priority; };
    for (auto next = commands.begin(); next != commands.end(); ++next)
        std::rotate(std::ranges::upper_bound(commands.begin(), next, priority(*next), {}, priority), next,
                    next + 1);
}

void LxPaintableTexture::ExecuteCommands(Telling telling, Sorting sorting) {
    if (!activated) return;
    // Read before the listeners are told, since they may queue or clear commands themselves.
    const bool hasPainted = !paintCommands.empty(), hasPreviewed = !previewCommands.empty();
    if (hasPainted) {
        if (sorting == Sorting::ByPriority) SortByPriority(paintCommands);
        // The preview page doubles as the swap page here. Its contents do not matter, since it is
        // filled anew or released below.
        Execute(paintCommands, current, preview);
        if (telling == Telling::Listeners) modified.Raise(false);
    }
    if (!activated) return;  // a listener may have ended it
    if (hasPreviewed) {
        if (!preview) preview = LxCommon::GetRenderTexture(*current);
        // Starting from the painted page each time keeps old previews from piling up, and the
        // previews never reach the page itself.
        LxCommon::Blit(*preview, *current);
        if (sorting == Sorting::ByPriority) SortByPriority(previewCommands);
        // The preview is now what is drawn on, so it cannot be the swap page as well.
        std::shared_ptr<RenderTexture> swap;
        Execute(previewCommands, preview, swap);
        if (telling == Telling::Listeners) modified.Raise(true);
    } else {
        preview = LxCommon::ReleaseRenderTexture(std::move(preview));
    }
    // Done without commands, too, because Resize may have put another page in place since the last
    // time.
    if (activated) Show();
}

void LxPaintableTexture::Execute(Commands& commands, const std::shared_ptr<RenderTexture>& main,
                                 std::shared_ptr<RenderTexture>& swap) {
    for (const std::shared_ptr<LxCommand>& command : commands) Execute(*command, main, swap);
    PoolAll(commands);
    // Once for all commands, since none of them needs the smaller levels in between.
    main->MakeMips();
}

// In pixels, with one to spare at each side; none when it may be all of them.
std::optional<Rect> LxPaintableTexture::PixelsOf(const LxCommand& command, const Matrix& toTexture) const {
    const std::optional<Rect> area = command.Area();
    if (!area) return std::nullopt;
    // An empty rectangle means that no pixel is touched, unlike nullopt, which means that all may
    // be.
    if (area->width <= 0 || area->height <= 0) return Rect();
    const Vector2 corners[] = {area->Min(), {area->x, area->Max().y}, area->Max(), {area->Max().x, area->y}};
    // Starts at a corner, not at the origin, which would otherwise be included in the box. All
    // four corners are needed because the matrix may rotate the area.
    Box around{toTexture.Point(corners[0]), {}};
    for (const Vector2 corner : corners) around = around.Around({toTexture.Point(corner), {}});

    const Vector2 size{float(current->Size().x), float(current->Size().y)};
    // On a page of 100 by 40, coordinates from (0.25, 0.5) to (0.5, 0.75) are pixels 25 to 50 and
    // 20 to 30. With the spare pixel they become 24 to 51 and 19 to 31, cut off at the borders of
    // the page.
    const Rect touched = WholePixels(Rect::Between(around.Min().XY() * size, around.Max().XY() * size));
    return Common(Widened(touched, 1), {0, 0, size.x, size.y});
}

void LxPaintableTexture::Execute(LxCommand& command, const std::shared_ptr<RenderTexture>& main,
                                 std::shared_ptr<RenderTexture>& swap, std::optional<Rect> only) {
    LxModel* const target = command.Model.TryGetInstance();
    platform::Material* const material = command.Material.TryGetInstance();
    // Model and material may have gone since the command was queued.
    if (!target || !material) return;
    const bool onMesh = command.RequireMesh();
    // Commands that need no mesh are drawn on a quad that stands for the whole page.
    const LxModel::Prepared whole{.mesh = &LxCommon::GetQuadMesh()};
    const LxModel::Prepared& prepared = onMesh ? target->GetPrepared(coord) : whole;
    if (!prepared.mesh) return;

    const std::optional<Rect> box = only ? only : PixelsOf(command, prepared.toTexture);
    if (box && AreaOf(*box) <= 0) return;
    std::optional<Rect> read = box;
    // Such a command reads pixels around those it paints. With a reach of 3, a box from 10 to 20
    // needs 7 to 23 in the copy, or it would read what an earlier command left there.
    if (const float reach = command.Reach(); read && reach > 0) read = Widened(*read, reach);

    // Made for the first command that needs it and handed back through the reference, so the next
    // ones use it again.
    if (!swap) swap = LxCommon::GetRenderTexture(*main);
    // A shader cannot reliably read the texture that it draws on, so it reads this copy. Without a
    // box the whole page is copied.
    The<Graphics>().Copy(*main, *swap, read);
    material->SetTexture(Property("_Buffer"), swap);
    material->SetVector(Property("_BufferSize"), {float(swap->Size().x), float(swap->Size().y), 0, 0});
    command.Apply(*material);
    const LX::Common::LxHelper::Active active(main);
    LxCommon::Draw(*material, command.Pass, *prepared.mesh,
                   {.matrix = prepared.matrix,
                    .subMesh = onMesh ? command.Submesh : 0,
                    .coord = onMesh ? coord : LxCoord::First,
                    .box = box});
    material->Clear();  // it keeps no texture alive
}

void LxPaintableTexture::Rehearse(const LxCommand& command) {
    if (!activated) return;
    const std::shared_ptr<LxCommand> copy = command.SpawnCopy();
    copy->Apply(*this);
    copy->Model = Model();
    copy->Submesh = slot.Index;
    // A page of the same plan as the real one, so the command goes through the same drawing with
    // nothing to be seen, queued or undone.
    std::shared_ptr<RenderTexture> hidden = LxCommon::GetRenderTexture(*current), swap;
    // One pixel is enough, and giving the box here also keeps a command with an empty area from
    // being skipped.
    Execute(*copy, hidden, swap, Rect{0, 0, 1, 1});
    copy->Pool();
}

void LxPaintableTexture::StoreState() {
    if (!activated) return;
    // A stateIndex equal to the number of states means that the present is not stored yet. When it
    // points at the last state, that one already holds the present, and only the index has to move
    // on.
    if (stateIndex != int(states.size()) - 1) {
        TrimFuture();
        AddState();
    }
    // States made of commands build on one another, so the oldest cannot be dropped without losing
    // its paint from a rebuild.
    if (undoRedo == UndoRedoType::FullTextureCopy) TrimPast();
    stateIndex = int(states.size());
}

void LxPaintableTexture::AddState() {
    LxPaintableState state;
    bool copiesPixels = undoRedo == UndoRedoType::FullTextureCopy;
    // Each state takes the commands that were added since the state before, and the list starts
    // empty again.
    if (undoRedo == UndoRedoType::LocalCommandCopy) {
        state.Commands = std::exchange(localCommands, {});
        // What was loaded from disk no command can repeat.
        copiesPixels = states.empty() && saveLoad == SaveLoadType::Automatic;
    }
    if (copiesPixels) {
        state.Texture = LxCommon::GetRenderTexture(*current);
        LxCommon::Blit(*state.Texture, *current);
    }
    states.push_back(std::move(state));
}

void LxPaintableTexture::TrimFuture() {
    // With four states and an index of 1, states 3 and 2 are undone paint and go for good. State 1
    // is what is shown now, so its commands return to the front of the local ones and are stored
    // anew.
    while (int(states.size()) > stateIndex) {
        if (int(states.size()) - 1 == stateIndex)
            localCommands.insert(localCommands.begin(), states.back().Commands.begin(),
                                 states.back().Commands.end());
        else
            PoolAll(states.back().Commands);
        states.pop_back();
    }
}

void LxPaintableTexture::TrimPast() {
    const int surplus = int(states.size()) - stateLimit;
    // With a limit of 10, the first 2 of 12 states go. The index is not adapted here; StoreState
    // sets it right after.
    if (surplus > 0) states.erase(states.begin(), states.begin() + surplus);
}

void LxPaintableTexture::ClearStates() {
    for (LxPaintableState& state : states) PoolAll(state.Commands);
    states.clear();
    stateIndex = 0;
}

void LxPaintableTexture::Undo() {
    if (!activated || !CanUndo()) return;
    // With two stored states and an index of 2, the present becomes the third and the index goes
    // to 1.
    if (stateIndex == int(states.size())) AddState();  // the present, for a redo
    // Must come after AddState, which moves the local commands into the new state. The other way
    // round they would be pooled, and a redo could not repeat them.
    ClearCommands();
    --stateIndex;
    undoRedo == UndoRedoType::LocalCommandCopy
        ? RebuildFromCommands()
        : PutBack(states[size_t(stateIndex)].Texture, Size::OfThePicture);
    modified.Raise(false);
}

void LxPaintableTexture::Redo() {
    if (!activated || !CanRedo()) return;
    ClearCommands();
    // The last state that this can reach is the present that Undo has stored.
    ++stateIndex;
    undoRedo == UndoRedoType::LocalCommandCopy
        ? RebuildFromCommands()
        : PutBack(states[size_t(stateIndex)].Texture, Size::OfThePicture);
    modified.Raise(false);
}

// Starts from the layer's own texture and colour and repeats each state up to stateIndex.
void LxPaintableTexture::RebuildFromCommands() {
    Clear(texture, color, UpdateMips::Yes);
    for (int i = 0; i <= stateIndex; ++i) {
        LxPaintableState& state = states[size_t(i)];
        if (state.Texture) {
            PutBack(state.Texture, Size::OfThePicture);
            // A state with pixels needs no commands to be run.
            continue;
        }
        // Sorted state by state, so that a high priority in an early state does not move its paint
        // over later ones. This is why nothing is sorted again below.
        SortByPriority(state.Commands);
        // Copies are queued because running a command gives it back to the pool, while the state
        // has to keep its own for the next undo. Queued directly, they reach no listeners and are
        // not recorded a second time.
        for (const std::shared_ptr<LxCommand>& command : state.Commands)
            paintCommands.push_back(command->SpawnCopyWorld(Place()));
    }
    // Run at once and without telling anybody; Undo and Redo tell the listeners themselves when
    // they are done.
    ExecuteCommands(Telling::Nobody, Sorting::None);
}

void LxPaintableTexture::Save(const std::string& key) {
    // The preferences take text, so the PNG is written as Base64.
    if (activated && !key.empty()) The<Preferences>().SetText(key, ToBase64(GetPngData()));
}

void LxPaintableTexture::Load(const std::string& key) {
    if (!activated) return;
    const std::string text = The<Preferences>().FindText(key).value_or("");
    // Nothing has been saved under this key, and the page stays as it is.
    if (text.empty()) return;
    try {
        LoadFromData(FromBase64(text), Size::OfThePicture);
    } catch (const FormatError& error) {
        Log::Error(fmt::format("The picture kept as '{}' cannot be read: {}", key, error.what()));
    }
}

void LxPaintableTexture::ClearSave(const std::string& key) { The<Preferences>().Delete(key); }

void LxPaintableTexture::LoadFromData(std::string_view png, Size size) {
    if (!activated || png.empty()) return;
    try {
        // The picture is read in full before the page is touched, so one that cannot be read
        // changes nothing.
        PutBack(ReadPng(png), size);
    } catch (const FormatError& error) {
        Log::Error(fmt::format("{} gets no new picture: {}", NameOf(this), error.what()));
    }
}

std::shared_ptr<PixelTexture> LxPaintableTexture::GetReadableCopy(ConvertBack convertBack) const {
    std::shared_ptr<PixelTexture> copy;
    if (activated) {
        copy = LxCommon::GetReadableCopy(current);
    } else {
        // Without a page, this builds the picture from the starting texture and colour, at the
        // size set for the layer and not scaled with the object.
        std::shared_ptr<platform::Texture> start = texture;
        if (!start && existing != ExistingType::Ignore && Model()) start = model->GetExistingTexture(slot);
        const std::shared_ptr<RenderTexture> page =
            LxCommon::GetRenderTexture({.size = {width, height}, .format = format});
        LxCommandReplace::Blit(page, start, color);
        copy = LxCommon::GetReadableCopy(page);
    }
    if (convertBack == ConvertBack::Yes && conversion == ConversionType::Normal) {
        // Makes each pixel opaque again in the copy; the page keeps its alpha.
        for (Colour32& pixel : copy->Edit()) pixel.a = 255;
        copy->Upload();
    }
    return copy;
}

std::string LxPaintableTexture::GetPngData(ConvertBack convertBack) const {
    const std::shared_ptr<PixelTexture> copy = GetReadableCopy(convertBack);
    return WritePng(copy->Pixels(), copy->Size());
}

std::string LxPaintableTexture::GetTgaData(ConvertBack convertBack) const {
    const std::shared_ptr<PixelTexture> copy = GetReadableCopy(convertBack);
    return WriteTga(copy->Pixels(), copy->Size());
}

}  // namespace Smearcore
