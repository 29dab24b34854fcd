#pragma once

#include "backend/analytics/IAnalyticService.h"

// What an activity reports at the end of a round. Themes are texts of `ThemeViewEventExtension::Value`.

namespace Fenn::Analytic {

struct ColoringEndEvent {
    static constexpr auto EventType = AnalyticEventType::coloring_end;

    std::optional<std::string> Theme;
    std::optional<std::string> Image;
    int32_t Fills = 0;
    int32_t Colors = 0;  // different ones
    int32_t Refreshes = 0;

    std::string ToString() const;

    BOOST_DESCRIBE_CLASS(ColoringEndEvent, (), (Theme, Image, Fills, Colors, Refreshes), (), ())
};

// A letter, number or shape that was traced.
struct TracedItem {
    std::optional<std::string> Theme;
    std::optional<std::string> Name;
    int32_t Attempts = 0;
    int32_t Successes = 0;
    bool Random = false;  // not the child's choice

    BOOST_DESCRIBE_CLASS(TracedItem, (), (Theme, Name, Attempts, Successes, Random), (), ())
};

struct LettersEndEvent : TracedItem {
    static constexpr auto EventType = AnalyticEventType::letters_end;
    BOOST_DESCRIBE_CLASS(LettersEndEvent, (TracedItem), (), (), ())
};

struct NumbersEndEvent : TracedItem {
    static constexpr auto EventType = AnalyticEventType::numbers_end;
    BOOST_DESCRIBE_CLASS(NumbersEndEvent, (TracedItem), (), (), ())
};

struct ShapesEndEvent : TracedItem {
    static constexpr auto EventType = AnalyticEventType::shapes_end;
    BOOST_DESCRIBE_CLASS(ShapesEndEvent, (TracedItem), (), (), ())
};

struct PuzzleEndEvent {
    static constexpr auto EventType = AnalyticEventType::puzzle_end;

    std::optional<std::string> Theme;
    std::optional<std::string> Name;
    int32_t Attempts = 0;
    int32_t Successes = 0;

    BOOST_DESCRIBE_CLASS(PuzzleEndEvent, (), (Theme, Name, Attempts, Successes), (), ())
};

struct SortEndEvent {
    static constexpr auto EventType = AnalyticEventType::sort_end;

    std::optional<std::string> Theme;
    std::optional<std::string> Name;
    int32_t SortAttempts = 0;
    int32_t Sorts = 0;  // the successful ones

    BOOST_DESCRIBE_CLASS(SortEndEvent, (), (Theme, Name, SortAttempts, Sorts), (), ())
    friend void Mark(Marks<SortEndEvent>& marks);
};

struct RunnerEndEvent {
    static constexpr auto EventType = AnalyticEventType::runner_end;

    std::optional<std::string> Theme;
    int32_t Collected = 0;
    int32_t Target = 0;
    int32_t Item = 0;  // which kind was to be collected

    BOOST_DESCRIBE_CLASS(RunnerEndEvent, (), (Theme, Collected, Target, Item), (), ())
};

struct SoundboardEndEvent {
    static constexpr auto EventType = AnalyticEventType::soundboard_end;

    std::optional<std::string> Theme;
    int32_t SoundsPlayed = 0;
    int32_t Sounds = 0;  // different ones

    BOOST_DESCRIBE_CLASS(SoundboardEndEvent, (), (Theme, SoundsPlayed, Sounds), (), ())
};

struct TraceEndEvent {
    static constexpr auto EventType = AnalyticEventType::trace_end;

    std::optional<std::string> Theme;
    int32_t ShapesAttempted = 0;
    int32_t ShapesCompleted = 0;
    int32_t Shapes = 0;
    int32_t Randoms = 0;

    BOOST_DESCRIBE_CLASS(TraceEndEvent, (), (Theme, ShapesAttempted, ShapesCompleted, Shapes, Randoms), (),
                         ())
};

struct TrainTracingEvent {
    static constexpr auto EventType = AnalyticEventType::track_end;

    std::optional<std::string> Theme;
    int32_t Attempts = 0;
    int32_t Successes = 0;

    BOOST_DESCRIBE_CLASS(TrainTracingEvent, (), (Theme, Attempts, Successes), (), ())
};

struct PhysicsEndEvent {
    static constexpr auto EventType = AnalyticEventType::physics_end;

    std::optional<std::string> Theme;

    BOOST_DESCRIBE_CLASS(PhysicsEndEvent, (), (Theme), (), ())
};

}  // namespace Fenn::Analytic
