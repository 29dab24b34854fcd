#pragma once

#include "colouring/painting/LxBlendMode.h"
#include "colouring/painting/LxCommand.h"
#include "colouring/painting/LxHit.h"
#include "colouring/painting/LxModel.h"

namespace Smearcore {

// What an undo goes back to: the pixels themselves, or what was painted since the state before.
struct LxPaintableState {
    std::shared_ptr<RenderTexture> Texture;
    std::vector<std::shared_ptr<LxCommand>> Commands;
};

// A layer of paint on a model: it stands in for a texture of the model's renderer, and is painted once a
// frame with all that has reached it since.
class LxPaintableTexture : public Behaviour {
public:
    enum class UndoRedoType { None, FullTextureCopy, LocalCommandCopy };
    enum class SaveLoadType { Manual, Automatic, SemiManual };
    enum class MipType { Auto, On, Off };
    enum class FilterType { Auto = -1, Point, Bilinear, Trilinear };
    enum class AnisoType { Auto = -1, Off = 0, One = 1, Four = 4, Eight = 8, Sixteen = 16 };
    enum class WrapType { Auto = -1, Repeat, Clamp, Mirror, MirrorOnce };
    enum class ExistingType { Ignore, Use, UseAndKeep };
    enum class ConversionType { None, Normal, Premultiply };
    BOOST_DESCRIBE_NESTED_ENUM(UndoRedoType, None, FullTextureCopy, LocalCommandCopy)
    BOOST_DESCRIBE_NESTED_ENUM(SaveLoadType, Manual, Automatic, SemiManual)
    BOOST_DESCRIBE_NESTED_ENUM(MipType, Auto, On, Off)
    BOOST_DESCRIBE_NESTED_ENUM(FilterType, Auto, Point, Bilinear, Trilinear)
    BOOST_DESCRIBE_NESTED_ENUM(AnisoType, Auto, Off, One, Four, Eight, Sixteen)
    BOOST_DESCRIBE_NESTED_ENUM(WrapType, Auto, Repeat, Clamp, Mirror, MirrorOnce)
    BOOST_DESCRIBE_NESTED_ENUM(ExistingType, Ignore, Use, UseAndKeep)
    BOOST_DESCRIBE_NESTED_ENUM(ConversionType, None, Normal, Premultiply)

    static Listeners<LxPaintableTexture&, LxCommand&> OnAddCommandGlobal();
    static Listeners<LxPaintableTexture&> OnInstanceAdded();
    static Listeners<LxPaintableTexture&> OnInstanceRemoved();
    static void HideAllPreviews();

    // Until it is activated by its model nothing can be painted, undone or stored.
    void Activate();
    void Deactivate();
    bool Activated() const { return activated; }
    const std::shared_ptr<RenderTexture>& Current() const { return current; }
    const std::shared_ptr<RenderTexture>& Preview() const { return preview; }
    Ref<LxModel> Model() const;

    // Whoever hears of a command may change it, or remove it with `ClearCommand`.
    Listeners<LxCommand&> OnAddCommand() { return Listeners(addCommand); }
    Listeners<bool> OnModified() { return Listeners(modified); }  // true: by a preview

    void AddCommand(std::shared_ptr<LxCommand> command);
    bool IsQueued(const LxCommand& command) const;
    void ClearCommand(LxCommand& command);
    void ClearCommands();
    bool CommandsPending() const { return !paintCommands.empty() || !previewCommands.empty(); }

    enum class Sorting { None, ByPriority };
    enum class Telling { Nobody, Listeners };
    void ExecuteCommands(Telling telling, Sorting sorting);

    // Draws a command where nobody sees it, so that its shader is ready when it is first needed.
    void Rehearse(const LxCommand& command);

    void StoreState();
    void ClearStates();
    void Undo();
    void Redo();
    bool CanUndo() const { return undoRedo != UndoRedoType::None && stateIndex > 0; }
    bool CanRedo() const { return undoRedo != UndoRedoType::None && stateIndex + 1 < int(states.size()); }
    const std::vector<LxPaintableState>& States() const { return states; }
    int StateIndex() const { return stateIndex; }

    enum class UpdateMips { No, Yes };
    void Clear() { Clear(texture, color, UpdateMips::Yes); }  // to what it began with
    void Clear(const std::shared_ptr<platform::Texture>& with, const Colour& tint, UpdateMips updateMips);
    void Replace() { Replace(texture, color); }
    void Replace(const std::shared_ptr<platform::Texture>& with, const Colour& tint);
    enum class Contents { Lost, Copied };
    bool Resize(int newWidth, int newHeight, Contents contents);  // false when there is nothing to do

    // Under a key of the preferences.
    void Save() { Save(saveName); }
    void Save(const std::string& key);
    void Load() { Load(saveName); }
    void Load(const std::string& key);
    void ClearSave() { ClearSave(saveName); }
    void ClearSave(const std::string& key);
    enum class Size { Kept, OfThePicture };
    void LoadFromData(std::string_view png, Size size);

    // With `ConvertBack::Yes` normal maps become opaque.
    enum class ConvertBack { No, Yes };
    std::shared_ptr<PixelTexture> GetReadableCopy(ConvertBack convertBack = ConvertBack::No) const;
    std::string GetPngData(ConvertBack convertBack = ConvertBack::No) const;
    std::string GetTgaData(ConvertBack convertBack = ConvertBack::No) const;

    void HidePreview();
    Vector2 GetCoord(const LxHit& hit) const;
    void SetColor(const std::string& html);

    const LxSlot& Slot() const { return slot; }
    LxGroup Group() const { return group; }
    const std::shared_ptr<platform::Texture>& Texture() const { return texture; }
    void SetTexture(std::shared_ptr<platform::Texture> newTexture) { texture = std::move(newTexture); }
    const Colour& Color() const { return color; }
    void SetColor(const Colour& newColor) { color = newColor; }
    void SetSize(Vector2Int size) { width = size.x, height = size.y; }
    void SetExisting(ExistingType newExisting) { existing = newExisting; }
    const std::shared_ptr<platform::Texture>& LocalMaskTexture() const { return localMaskTexture; }
    LxChannel LocalMaskChannel() const { return localMaskChannel; }
    void SetLocalMask(std::shared_ptr<platform::Texture> mask, LxChannel channel);
    void SetUndoRedo(UndoRedoType newUndoRedo) { undoRedo = newUndoRedo; }

    // A mode that puts the original back is told what that is.
    void LendOriginal(LxBlendMode& blend) const;

    void OnEnable() override;
    void OnDisable() override;
    void OnPause(bool isPaused) override;
    void OnDestroy() override;

protected:
    virtual void ApplyTexture(const std::shared_ptr<platform::Texture>& shown);

private:
    using Commands = std::vector<std::shared_ptr<LxCommand>>;

    struct Events {
        Signal<LxPaintableTexture&, LxCommand&> addCommand;
        Signal<LxPaintableTexture&> added, removed;
    };

    RenderTexturePlan PlanFor(const platform::Texture* start) const;
    void Show();
    void Execute(Commands& commands, const std::shared_ptr<RenderTexture>& main,
                 std::shared_ptr<RenderTexture>& swap);
    void Execute(LxCommand& command, const std::shared_ptr<RenderTexture>& main,
                 std::shared_ptr<RenderTexture>& swap, std::optional<Rect> only = {});
    std::optional<Rect> PixelsOf(const LxCommand& command, const Matrix& toTexture) const;

    // Kept pixels are drawn as they are, without the layer's conversion.
    void PutBack(const std::shared_ptr<platform::Texture>& pixels, Size size);

    void AddState();
    void TrimFuture();
    void TrimPast();
    void RebuildFromCommands();
    bool SavesItself() const { return activated && saveLoad == SaveLoadType::Automatic && !saveName.empty(); }

    LxSlot slot;
    LxCoord coord = LxCoord::First;
    LxGroup group = 0;
    UndoRedoType undoRedo = UndoRedoType::None;
    int stateLimit = 10;  // of whole copies
    SaveLoadType saveLoad = SaveLoadType::Manual;
    std::string saveName;
    int width = 512;
    int height = 512;
    std::shared_ptr<platform::Texture> texture;  // what it begins with
    Colour color;                                // times this
    PixelFormat format = PixelFormat::Rgba8;
    MipType mipMaps = MipType::Auto;
    FilterType filter = FilterType::Auto;
    AnisoType aniso = AnisoType::Auto;  // this platform has none
    WrapType wrapU = WrapType::Auto;    // both ways
    WrapType wrapV = WrapType::Auto;
    ExistingType existing = ExistingType::UseAndKeep;
    ConversionType conversion = ConversionType::None;
    std::shared_ptr<platform::Texture> localMaskTexture;
    LxChannel localMaskChannel = LxChannel::Red;
    std::string shaderKeyword;
    LxHash hash = 0;
    bool isDummy = false;  // its paint is not shown
    bool autoStoreState = false;
    std::string output;

    bool activated = false;
    std::shared_ptr<RenderTexture> current;
    std::shared_ptr<RenderTexture> preview;
    mutable Ref<LxModel> model;
    std::shared_ptr<platform::Texture> oldTexture;
    Commands paintCommands, previewCommands, localCommands;
    std::vector<LxPaintableState> states;
    int stateIndex = 0;  // of the present; behind the last state unless something was undone
    Signal<LxCommand&> addCommand;
    Signal<bool> modified;

    BOOST_DESCRIBE_CLASS(LxPaintableTexture, (Behaviour),
                         (Undo, Redo, StoreState, ClearStates, HidePreview, ClearCommands, (void())Clear,
                          (void())Replace, (void())Save, (void())Load, (void())ClearSave),
                         (),
                         (slot, coord, group, undoRedo, stateLimit, saveLoad, saveName, width, height,
                          texture, color, format, mipMaps, filter, aniso, wrapU, wrapV, existing, conversion,
                          localMaskTexture, localMaskChannel, shaderKeyword, hash, isDummy, autoStoreState,
                          output))
};

}  // namespace Smearcore
